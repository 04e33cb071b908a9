namespace Workbench;

/// <summary>What plays can do and expect on the runway.</summary>
static class RunwaySteps
{
    /// <summary>"runway 16": as if all runway levels before that one were cleared.</summary>
    [PlayStep("runway")]
    static PlayAction Jump(PlayLine line) => int.TryParse(line.Rest, out var level) && level > 0
        ? _ => PlayRoutine.Once(() =>
        {
            BasicStorage.RepeatStageCurrent = level;
            StorageModule.Save<BasicStorage>();
        })
        : throw line.Wants("a level");

    /// <summary>The level to be played next.</summary>
    [PlayValue("runway-level")]
    static int NextLevel() => BasicStorage.RepeatStageCurrent;
}
