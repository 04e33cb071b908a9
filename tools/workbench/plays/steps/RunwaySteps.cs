namespace Workbench;

/// <summary>The steps and values of play scripts for the runway.</summary>
static class RunwaySteps
{
    /// <summary>"runway 16": makes that the next level, as if all levels before it had been won.</summary>
    [PlayStep("runway")]
    static PlayAction Jump(PlayLine line) => int.TryParse(line.Rest, out var level) && level > 0
        ? _ => PlayRoutine.Once(() =>
        {
            BasicStorage.RepeatStageCurrent = level;
            StorageModule.Save<BasicStorage>();
        })
        : throw line.Wants("a level");

    /// <summary>The number of the level that is played next.</summary>
    [PlayValue("runway-level")]
    static int NextLevel() => BasicStorage.RepeatStageCurrent;
}
