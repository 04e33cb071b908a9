namespace Tessaly.Tests;

/// <summary>Tests that the player gets on when a routine has failed that leads them somewhere, or covers what they need.</summary>
public sealed class HeldPlayerTests : RunningStory
{
    static StageTutorial? Lesson => GameSystem.FindDomain<StageDomain>()?.StageTutorial;

    [Fact]
    public void A_curtain_that_fails_on_the_way_to_a_stage_lets_the_player_on()
    {
        SetAccount(stage: 30, stars: 0);
        Arrive();
        UntilFree();
        PlantedFailure.In("DirectionControlChore");
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_030"));
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_lesson_goes_on_without_the_step_that_has_failed()
    {
        SetAccount(stage: 12, stars: 0);
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_012"));
        Game.Until(() => Lesson?.ShownStep != null, "the lesson");
        var failing = Lesson!.ShownStep;
        PlantedFailure.In("TimerChore");
        Game.Until(() => Lesson!.ShownStep != failing, "the next step");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Until(() => !Lesson!.HasNextTutorial() || Lesson.ShownStep != null, "the rest of the lesson");
    }

    [Fact]
    public void An_explanation_that_fails_can_be_closed()
    {
        SetAccount(stage: 6, stars: 0);
        Arrive();
        UntilFree();
        Game.Click("TownMenuCanvas/PlayStage");
        Game.Until(() => RunningGame.Shows("StagePrepareDialog/OkButton"), "the dialog");
        PlantedFailure.In("ExplainLock");
        Game.Click("StagePrepareDialog/Booster1");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Click("TutorialTextBox/Touch");
        Game.Click("StagePrepareDialog/OkButton");
    }

    [Fact]
    public void A_photo_that_fails_brings_the_buttons_of_a_chapters_card_back()
    {
        QuestsLine.ClearQuestsUpTo("q013005");
        BasicStorage.IsEvaluated = true;
        StoryStorage.StoryClearInfo.Clear();
        new AppStateModule.StartTownCall().Dispatch();
        Game.Until(() => RunningGame.Shows("ChapterClearDialog/ScreenshotButton") && BackKeyModule.IsBackKeyEnable(), "the card");
        PlantedFailure.In("TakeScreenshot");
        Game.Click("ChapterClearDialog/ScreenshotButton");
        Game.Click("ChapterClearDialog/CancelButton");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    static AppStateModule.StartStageCall StartOf(string stageId) => new() { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId(stageId) };
}
