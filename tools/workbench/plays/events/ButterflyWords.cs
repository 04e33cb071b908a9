namespace Workbench;

/// <summary>The steps and values of play scripts for the butterfly hunt.</summary>
static class ButterflyWords
{
    static ButterflyCollectingEventModule Hunt => GameSystem.FindModule<ButterflyCollectingEventModule>()!;

    /// <summary>"butterflies 4": counts so many as used on this board; in the town, brings the hunt to that number.</summary>
    [PlayStep("butterflies")]
    static PlayAction Use(PlayLine line) => int.TryParse(line.Rest, out var count) && count > 0
        ? _ => PlayRoutine.Once(() => Use(count))
        : throw line.Wants("a number");

    [PlayValue("butterflies")] static int Collected() => Hunt.CollectedCount;

    /// <summary>The state of the hunt: "None", "Enter", "Ranking", "Reward" or "Ended".</summary>
    [PlayValue("hunt")] static string State() => $"{Hunt.GetEventState()}";

    static void Use(int count)
    {
        if (EntitySystem.IsExist<Stage>()) UserRecord.Increase(UserRecordType.UseButterfly, count);
        else new ButterflyCollectingEventModule.AddButterflyQuery { Count = count - Hunt.CollectedCount }.Query();
    }
}
