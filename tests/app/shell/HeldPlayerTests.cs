/*
 * A test brings the story to a certain point, names the routine that is to fail with
 * PlantedFailure.In, lets the game run into it and then does what a player would do next.
 * Problems.Expect accounts for the logged failure, which would otherwise fail the test when the
 * fixture is disposed of. The moment of planting matters: it comes after any earlier run of the
 * same routine that has to succeed. Routines are named by strings that the compiler doesn't check,
 * so one that is renamed in the game has to be renamed here too.
 */
namespace Tessaly.Tests;

/// <summary>Tests that the player gets on when a routine has failed that leads them somewhere, or covers what they need.</summary>
public sealed class HeldPlayerTests : RunningStory
{
    /// <summary>What is clicked in a dialog, Escape if nothing, and the routine that then fails.</summary>
    static readonly Dictionary<string, (Action Show, string Click, string Routine)> dialogs = new()
    {
        ["FacebookSuggestDialog"] = (() => FacebookSuggestDialog.Show(), "OkButton", "Ask"),
        ["EpisodeClearDialog"] = (() => EpisodeClearDialog.Show(StoryQuest.GetClearReward(1, 1), DialogOptions.AutoClose), "", "PlayItemFly"),
        ["TicketMachineDialog"] = (() => GameSystem.FindModule<TicketMachineModule>()!.ShowDialog(), "OkButton", "Present"),
    };

    /// <summary>
    /// Looked up at each use and null while there is no stage, so a wait can ask for it before the
    /// stage exists.
    /// </summary>
    static StageTutorial? Lesson => GameSystem.FindDomain<StageDomain>()?.StageTutorial;

    [Fact]
    public void A_curtain_that_fails_on_the_way_to_a_stage_lets_the_player_on()
    {
        SetAccount(stage: 30, stars: 0);
        Arrive();
        UntilFree();
        // Planted only after the arrival, so that it strikes on the way to the stage and not on
        // the way into the town.
        PlantedFailure.In("DirectionControlChore");
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_030"));
        // GoTo has returned, so the stage was reached in spite of the failure. Only the logged
        // message is left to account for.
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Theory]
    [InlineData("ShowSummary")]
    [InlineData("ShowScenes")]
    [InlineData("DeployChosenBoosters")]
    public void An_entrance_that_fails_leads_to_the_first_move(string routine)
    {
        SetAccount(stage: 81, stars: 0);
        // Planted before GoTo, because these routines run while the stage is being entered.
        PlantedFailure.In(routine);
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_040"));
        Game.Until(() => StageInputModule.IsEnabled, "the first move");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        // Input alone is not enough for a first move: the stage must not stay paused, and the
        // boosters have to count as deployed even when DeployChosenBoosters is the routine that
        // failed.
        Assert.Equal((false, true), (EntitySystem.Get<Stage>()!.IsPaused, EntitySystem.Get<StageEnterDirect>()!.IsBoosterDeployed));
    }

    [Fact]
    public void A_camera_that_fails_while_a_stage_opens_shows_the_whole_board()
    {
        SetAccount(stage: 30, stars: 0);
        PlantedFailure.In("Enter");
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_030"));
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        var view = View();
        // Makes the camera fit its view to the screen again. Had the failure left it halfway, size
        // or position would change here; equal views before and after mean that it already showed
        // the whole board.
        new UIRoot.Changed().Dispatch();
        Assert.Equal(View(), view);

        static (float, Vector3) View() => EntitySystem.Get<StageCameraController>()!.Camera is var camera ? (camera.OrthographicSize, camera.Transform.LocalPosition) : default;
    }

    [Fact]
    public void A_lesson_that_fails_leaves_the_board_to_the_player()
    {
        SetAccount(stage: 12, stars: 0);
        Game.GoTo(AppStateModule.State.Stage, StartOf("Main_012"));
        Game.Until(() => Lesson?.ShownStep != null, "the lesson");
        // Planted once a step of the lesson is on the screen, so that it breaks off in the middle
        // and not before it began.
        PlantedFailure.In("TimerChore");
        Game.Until(() => Chore.Advancing == null, "the failure");
        Game.Frames(60);
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        // The steps that were still to come have to be dropped along with the broken one, or the
        // next of them would take the board from the player again.
        Assert.Equal((false, false, true), (Lesson!.HasNextTutorial(), Lesson.IsTutorialRunning, StageInputModule.IsEnabled));
    }

    [Theory]
    [InlineData("ExplainLock")]
    [InlineData("PlayTween")]
    public void An_explanation_that_fails_can_be_closed(string routine)
    {
        SetAccount(stage: 6, stars: 0);
        Arrive();
        UntilFree();
        Game.Click("TownMenuCanvas/PlayStage");
        Game.Until(() => RunningGame.Shows("StagePrepareDialog/OkButton"), "the dialog");
        PlantedFailure.In(routine);
        Game.Click("StagePrepareDialog/Booster1");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        // Both clicks are part of the check: this one closes the explanation, and the next needs
        // the dialog beneath it to answer again.
        Game.Click("TutorialTextBox/Touch");
        Game.Click("StagePrepareDialog/OkButton");
    }

    [Theory]
    [InlineData("FacebookSuggestDialog"), InlineData("EpisodeClearDialog"), InlineData("TicketMachineDialog")]
    public void A_dialog_can_be_left_though_what_it_began_has_failed(string name)
    {
        SetAccount(stage: 30, stars: 0);
        Arrive();
        UntilFree();
        var (show, click, routine) = dialogs[name];
        show();
        Game.Until(() => DialogModule.FocusedDialog is { IsOpened: true }, "the dialog");
        // The dialog is fully open by now, so the failure hits what the click or key begins and
        // not the opening.
        PlantedFailure.In(routine);
        if (click.Length > 0) Game.Click($"{name}/{click}");
        else Game.Press(KeyCode.Escape);
        Game.Until(() => Chore.Advancing == null, "the failure");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        Game.Frames(30);
        // The first click or key only started the routine that failed. This press has to get the
        // player out, so EpisodeClearDialog, for example, receives Escape twice.
        Game.Press(KeyCode.Escape);
        Game.Until(() => !RunningGame.Shows(name), "the town");
    }

    [Theory]
    [InlineData("OpenInTurn")]
    [InlineData("FocusProcessChore")]
    public void A_notice_without_buttons_goes_though_what_shows_it_has_failed(string routine)
    {
        PlantedFailure.In(routine);
        // Nothing in this notice can be clicked, so only its own timer can close it. If that
        // depended on the failed routine, the notice would stay for ever.
        var notice = NoticeDialog.Show("Done", autoClose: 2, DialogOptions.None);
        Game.Until(() => notice.IsClosed, "the end of the notice");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_dialog_that_comes_back_takes_clicks_though_its_way_there_has_failed()
    {
        var below = BasicDialog.Show("Really?", "Yes", DialogOptions.None);
        Game.Until(() => below.IsOpened, "the dialog");
        var above = BasicDialog.Show("First this", "OK", DialogOptions.ChildDialog);
        Game.Until(() => above.IsOpened, "the dialog above");
        // Both dialogs have appeared by now, so the next one to do so is the lower one, when the
        // upper one closes.
        PlantedFailure.In("Appear");
        above.Close();
        Game.Until(() => below.IsInteractable, "the dialog's return");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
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
        // This button is hidden with the others for the photo, so the click succeeds only if the
        // failure has brought them back.
        Game.Click("ChapterClearDialog/CancelButton");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void Credits_that_fail_while_they_close_are_gone_all_the_same()
    {
        SetAccount(stage: 30, stars: 0);
        Arrive();
        UntilFree();
        new BGMPlayerCanvasController.ShowCall().Dispatch();
        Game.Until(() => RunningGame.Shows("BGMPlayerCanvas/CloseButton"), "the credits");
        Game.Frames(60);
        PlantedFailure.In("Hide");
        Game.Click("BGMPlayerCanvas/CloseButton");
        Game.Problems.Expect(PlantedFailure.MESSAGE);
        // Credits that still lay over the town would catch this click, and the dialog before the
        // stage would never open.
        Game.Click("TownMenuCanvas/PlayStage");
        Game.Until(() => RunningGame.Shows("StagePrepareDialog/OkButton"), "the dialog");
    }

    /// <summary>
    /// Skips the dialog before the stage, which would otherwise wait for a click, so that GoTo
    /// leads straight into the stage.
    /// </summary>
    static AppStateModule.StartStageCall StartOf(string stageId) => new() { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId(stageId) };
}
