namespace Workbench;

/// <summary>The steps and values of play scripts for the photo studio.</summary>
static class StudioWords
{
    static NonstopEventDataManager Seasons => GameSystem.FindModule<NonstopEventDataManager>()!;

    /// <summary>"studio 1-3": makes that stage of the running season the next one.</summary>
    [PlayStep("studio")]
    static PlayAction Jump(PlayLine line) => line.Rest is [>= '1' and <= '3' and var phase, '-', >= '1' and <= '5' and var level]
        ? _ => PlayRoutine.Once(() => Jump(phase - '1', level - '1'))
        : throw line.Wants("a phase and a level, such as 2-4");

    /// <summary>The next stage, such as "2-4"; "complete" after the last one, "-" when there is no season.</summary>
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
