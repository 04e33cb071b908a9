namespace Tessaly.Tests;

/// <summary>An event that has something to lose in every play.</summary>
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
