/*
 * Plays the end of a stage in the complete game, from the result over the dialogs to the next
 * stage or the town. The constructor starts the game, enters stage 11 and waits until the player
 * may move, so each test begins on a resting board. A test then forces a result, uses up moves or
 * leaves, answers the dialog through Answer where one is asked, and waits with Until for the state
 * that must follow. At the end it compares stored values such as the stage number, the lives and
 * the rows of wins and losses.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>What comes after a stage, in the whole game.</summary>
public sealed class StageEndTests : IDisposable
{
    readonly RunningGame game = new();

    public StageEndTests()
    {
        game.StartUp();
        game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId("Main_011") });
        // Enabled input alone is not enough: the board must be at rest too, since the tests use up
        // moves and finish the stage right away.
        game.Until(() => StageInputModule.IsEnabled && Stage.IsStable, "the player may move");
    }

    static Stage Stage => EntitySystem.Get<Stage>()!;
    static StageData StageData => EntitySystem.Get<StageData>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_won_stage_leads_to_the_next()
    {
        new Stage.DevForceFinish { Success = true }.Dispatch();
        Answer(isConfirmed: true);
        game.Until(() => EntitySystem.Get<StageData>() is { PlayInfo.StageNumber: 12 }, "in the next stage");
        Assert.Equal(12, SyncResources.StageNumber);
        Assert.Equal((1, 0), (StagePlayStateModule.ContinuousStageSuccessCount, StagePlayStateModule.ContinuousStageFailCount));
    }

    [Fact]
    public void A_lost_stage_can_be_left_for_the_town()
    {
        new Stage.DevForceFinish { Success = false }.Dispatch();
        Answer(isConfirmed: false);
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Town), "in the town");
        // Stage 11 was entered directly by its id, so the player's own number is still 1. A loss
        // leaves it there, while a win sets it to 12.
        Assert.Equal((1, 1), (SyncResources.StageNumber, StagePlayStateModule.ContinuousStageFailCount));
        Assert.Null(EntitySystem.Get<StageData>());
    }

    [Fact]
    public void A_stage_that_is_left_after_a_move_counts_as_given_up()
    {
        // A single move is enough to turn leaving into a loss. It counts in the row of losses, but
        // not in today's row, which leaves out plays that were given up.
        Stage.ConsumeActionCount(1);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        Assert.Equal((FinishType.Giveup, 1, 0), (GameSystem.FindModule<StagePlayStateModule>()!.LastPlayResult,
            StagePlayStateModule.ContinuousStageFailCount, StagePlayStateModule.ContinuousStageFailCountTodayWithoutGiveUp));
    }

    [Theory]
    [InlineData(0, FinishType.Giveup, 5, "")]
    [InlineData(1, FinishType.Giveup, 4, "started, given up")]
    [InlineData(1, FinishType.Fail, 4, "started, lost")]
    [InlineData(1, FinishType.Success, 5, "started, won")]
    public void A_play_costs_a_life_from_its_first_move_unless_it_is_won(int moves, FinishType end, int lives, string reported)
    {
        List<string> reports = [];
        GameSystem.Dispatcher.RegisterMethods(new ReportWatcher(reports));
        // The first move reserves a life, and 0 moves reserve none. Of 5 lives a lost or abandoned
        // play leaves 4, while a win gives the reserved one back.
        Stage.ConsumeActionCount(moves);
        Assert.Equal(moves > 0, Heart.ReserveUse);
        // Nothing is forced for a play that is given up, because the exit further down is what
        // ends it.
        if (end != FinishType.Giveup) new Stage.DevForceFinish { Success = end == FinishType.Success }.Dispatch();
        // A kill from here on must not cost the winner's life.
        if (end == FinishType.Success) Assert.False(Heart.ReserveUse);
        game.Frames(30);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        // The reports are written when replies arrive, so the list is complete only when no
        // request is waiting any more.
        game.Until(() => SyncStorage.Requests.Count == 0, "waiting for an empty journal");
        Assert.Equal((lives, false, reported), (Heart.CurrentState.Count, Heart.ReserveUse, string.Join(", ", reports)));
    }

    [Fact]
    public void A_play_that_ends_right_after_its_win_is_paid()
    {
        // The win and the exit follow each other without frames of the test between them. The next
        // stage number and the star must be credited all the same.
        Stage.IsPaused = true;
        Stage.WaitIdle();
        new Stage.DevForceFinish { Success = true }.Dispatch();
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        Assert.Equal((12, 1), (SyncResources.StageNumber, SyncResources.Star));
    }

    [Fact]
    public void The_last_move_wins_when_the_last_piece_has_landed()
    {
        var info = new ObjectiveInfo(ObjectiveType.Color, (int)TileColor.Red, 1);
        // Clears the stage's own goals, so that a single red piece decides the play.
        foreach (var objective in EntitySystem.GetSnapshotList<Objective>()) objective.Cleanup();
        Objective.Create(info.ObjectiveType).Setup(info);

        Stage.ConsumeActionCount(Stage.RemainActionCount - 1);
        EntitySystem.GetSnapshotList<ColorTile>().First(tile => tile.TileColor == TileColor.Red && tile.IsActive())
            .Destroy(EntitySystem.Get<Judge>()!, DestroyType.Match, Tile.DestroyAnimation.Fade);
        // Uses up the last move while the red piece is still on its way. The stage is not won at
        // this moment, but it must not be settled as lost before the piece has landed.
        Stage.ConsumeActionCount(1);
        Assert.False(Stage.Success);
        game.Until(() => Dialog.CurrentDialog != null, "asked what comes next");
        Assert.True(Stage.Success);
    }

    [Fact]
    public void A_play_that_is_ended_from_outside_is_lost_once()
    {
        new StageFinishDirect.DirectFinishCall().Dispatch();
        Answer(isConfirmed: true);
        // Confirming starts the same stage again. Waiting for a stage that isn't finished tells
        // the second try from the first.
        game.Until(() => EntitySystem.Get<Stage>() is { IsFinished: false } && StageInputModule.IsEnabled, "in the second try");
        Assert.Equal((11, 1), (StageData.PlayInfo.StageNumber, StagePlayStateModule.ContinuousStageFailCount));
        Assert.Null(Dialog.CurrentDialog);
    }

    [Fact]
    public void A_board_that_no_shuffle_helps_is_lost()
    {
        // Makes the search for a playable board fail, so that the flow started by the next line
        // ends in the dialog about missing moves.
        Judge.ForceShuffleLoop = true;
        new FlowControl.DoFlowControlCall().Dispatch();
        game.Until(() => Dialog.CurrentDialog != null, "told of the end");
        Assert.Equal((I18N.GetText("label_noMoves"), false), (((BasicDialog)Dialog.CurrentDialog!).Title, StageInputModule.IsEnabled));
        Assert.Equal(1, StagePlayStateModule.ContinuousStageFailCount);
    }

    [Fact]
    public void A_win_takes_the_place_of_the_question_whether_to_leave()
    {
        game.Press(KeyCode.Escape);
        game.Until(() => Dialog.CurrentDialog is { IsOpened: true }, "asked whether to leave");
        // Keeps hold of this dialog, because CurrentDialog may name another one by the time it has
        // closed.
        var question = Dialog.CurrentDialog!;
        new Stage.DevForceFinish { Success = true }.Dispatch();
        game.Until(() => question.IsClosed, "the question goes by itself");
        game.Frames(2);
        // Asks to leave once more after the win. The question must not come back beside the dialog
        // of the won stage, so exactly one dialog may exist.
        new StageMenuCanvasController.LeaveCall().Dispatch();
        game.Frames(90);
        Assert.Equal("UI/StageWonDialog", Assert.Single(EntitySystem.GetSnapshotList<BasicDialog>()).TemplateName);
    }

    [Fact]
    public void The_result_does_not_follow_into_the_town()
    {
        new Stage.DevForceFinish { Success = true }.Dispatch();
        game.Frames(40);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        // Gives a dialog that was due after the win a second to appear late in the town.
        game.Frames(60);
        Assert.Null(Dialog.CurrentDialog);
    }

    void Answer(bool isConfirmed)
    {
        // Waits until the dialog is fully open, not merely present, before it is answered.
        game.Until(() => Dialog.CurrentDialog is { IsOpened: true }, "asked what comes next");
        if (isConfirmed) Dialog.CurrentDialog!.Confirm(DialogConfirmType.Ok);
        else Dialog.CurrentDialog!.Cancel(DialogCancelType.Cancel);
    }

    sealed class ReportWatcher(List<string> reports)
    {
        [ReplyHandler] void Handler(StageStartedReqV3 reply) => reports.Add("started");
        /// <summary>
        /// A cleared stage is reported as won whatever the other flag says, and only a play that
        /// was neither cleared nor given up is lost.
        /// </summary>
        [ReplyHandler] void Handler(StagePlayResultReqV3 reply) => reports.Add(reply.IsCleared ? "won" : reply.IsGiveUp ? "given up" : "lost");
    }
}
