namespace Workbench;

/// <summary>The steps and values of play scripts for the developers' list of stages, and for the tester.</summary>
static class StageListSteps
{
    [PlayStep("stage-list")]
    static PlayAction Open(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() => new StageSelectionCanvasController.OpenCall().Dispatch()));

    /// <summary>How many plays the tester has finished.</summary>
    [PlayValue("tested", IsFleeting = true)]
    static int Tested() => GameSystem.FindModule<Scouter>()!.PlayCount;

    [PlayValue("difficulty")]
    static int Difficulty() => BasicStorage.DifficultyLevel;
}
