namespace Tessaly.Tests;

/// <summary>Pretends that an event always loses something when the player leaves a stage.</summary>
sealed class LosingEvent
{
    [Handler(HandlerPriority.Initial)]
    bool Handler(EventManagerModule.CheckEventProgressLossQuery query)
    {
        query.IsExistsLoss = true;
        query.TextId = "desc_quitGame";
        return true;
    }
}
