namespace Workbench;

/// <summary>What plays can do in the butterfly hunt, and expect of it.</summary>
static class ButterflyWords
{
    static ButterflyCollectingEventModule Hunt => GameSystem.FindModule<ButterflyCollectingEventModule>()!;

    /// <summary>"butterflies 4": as if so many had been used on this board; in the town, as if won stages had brought the hunt to that count.</summary>
    [PlayStep("butterflies")]
    static PlayAction Use(PlayLine line) => int.TryParse(line.Rest, out var count) && count > 0
        ? _ => PlayRoutine.Once(() => Use(count))
        : throw line.Wants("a number");

    [PlayValue("butterflies")] static int Collected() => Hunt.CollectedCount;

    /// <summary>"None", "Enter", "Ranking", "Reward" or "Ended".</summary>
    [PlayValue("hunt")] static string State() => $"{Hunt.GetEventState()}";

    static void Use(int count)
    {
        if (EntitySystem.IsExist<Stage>()) UserRecord.Increase(UserRecordType.UseButterfly, count);
        else new ButterflyCollectingEventModule.AddButterflyQuery { Count = count - Hunt.CollectedCount }.Query();
    }
}
