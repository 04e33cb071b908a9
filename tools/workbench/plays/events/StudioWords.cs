namespace Workbench;

/// <summary>What plays can do in the photo studio, and expect of it.</summary>
static class StudioWords
{
    static NonstopEventDataManager Seasons => GameSystem.FindModule<NonstopEventDataManager>()!;

    /// <summary>"studio 1-3": that stage of the running season is the next.</summary>
    [PlayStep("studio")]
    static PlayAction Jump(PlayLine line) => line.Rest is [>= '1' and <= '3' and var phase, '-', >= '1' and <= '5' and var level]
        ? _ => PlayRoutine.Once(() => Jump(phase - '1', level - '1'))
        : throw line.Wants("a phase and a level, such as 2-4");

    /// <summary>The next stage, "2-4"; "complete" after the last, "-" without a season.</summary>
    [PlayValue("studio")]
    static string Level() => Seasons is { EventStatus: true, CurrentProgress.IsAllCompleted: true } ? "complete" : Seasons.GetCurrentLevelText();

    [PlayValue("studio-gifts")] static int Gifts() => BasicStorage.ReceivedNonstopEventRewards.Count;

    static void Jump(int phase, int level)
    {
        Seasons.CurrentProgress.InitializePhase(phase, keepGroup: true);
        Seasons.CurrentProgress.Level = level;
        StorageModule.SaveNow<BasicStorage>();
        new NonstopEventInfoMenu.SetEventProgressCall().Dispatch();
        new PlayNonstopEventMenu.UpdateValueCall().Dispatch();
    }
}
