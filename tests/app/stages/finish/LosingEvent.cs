namespace Tessaly.Tests;

/// <summary>An event that has something to lose in every play.</summary>
sealed class LosingEvent
{
    [Handler(Priority = HandlerPriority.Highest)]
    bool Handler(EventManagerModule.CheckEventProgressLossQuery query)
    {
        query.IsExistsLoss = true;
        query.TextId = "desc_quitGame";
        return true;
    }
}
