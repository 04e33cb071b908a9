namespace Workbench;

/// <summary>The words of plays for the developers' list of stages and the tester.</summary>
static class StageListSteps
{
    [PlayStep("stage-list")]
    static PlayAction Open(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() => new StageSelectionCanvasController.OpenCall().Dispatch()));

    /// <summary>Plays that the tester has finished.</summary>
    [PlayValue("tested", IsFleeting = true)]
    static int Tested() => GameSystem.FindModule<Scouter>()!.PlayCount;

    [PlayValue("difficulty")]
    static int Difficulty() => BasicStorage.DifficultyLevel;
}
