/*
 * Follows a play to its end by win, loss, giving up or a hopeless board, and checks lives,
 * reports, the count of losses in a row and what the town is told. Every test begins in stage 12
 * on the player's turn. It then makes moves and dispatches the calls that end the play, and waits
 * for the dialog, scenario or curtain that marks the result.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests how a stage ends, and what it costs the player.</summary>
public sealed class StageEndTests : FinishingStage
{
    /// <summary>
    /// xUnit creates a new instance for each case, so each row gets a fresh game and a full set of
    /// five lives.
    /// </summary>
    public StageEndTests() => Enter(12);

    /// <summary>
    /// Without a move, giving up costs no life and reports nothing. From the first move on, giving
    /// up and losing leave 4 of 5 lives, while a win keeps all 5.
    /// </summary>
    [Theory]
    [InlineData(0, FinishType.Giveup, 5, "")]
    [InlineData(1, FinishType.Giveup, 4, "started, given up")]
    [InlineData(1, FinishType.Fail, 4, "started, lost")]
    [InlineData(1, FinishType.Success, 5, "started, won")]
    public void A_play_costs_a_life_from_its_first_move_unless_it_is_won(int moves, FinishType end, int lives, string reported)
    {
        Stage.ConsumeActionCount(moves);
        Assert.Equal(moves > 0, Heart.ReserveUse);
        // Giving up needs no call here, because LeaveAtOnce below does it.
        if (end != FinishType.Giveup) new Stage.DevForceFinish { Success = end == FinishType.Success }.Dispatch();
        // The winner must not lose a life, even if the game is closed now.
        if (end == FinishType.Success) Assert.False(Heart.ReserveUse);
        if (end == FinishType.Fail)
        {
            Await<StageContinueDialog>();
            // Declines the offer to continue; until then the play is not lost for good.
            game.Press(KeyCode.Escape);
            Await<StagePrepareDialog>();
        }
        LeaveAtOnce();
        Assert.Equal((lives, false, reported), (Heart.CurrentState.Count, Heart.ReserveUse, string.Join(", ", Reports)));
        Assert.Equal(end, GameSystem.FindModule<StagePlayStateModule>()!.LastPlayResult);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_last_piece_wins_when_it_has_landed_though_the_play_was_over(bool isGivenUp)
    {
        var info = new ObjectiveInfo(ObjectiveType.Color, (int)TileColor.Red, 1);
        // One red piece becomes the whole goal, so the tile destroyed below decides the play.
        foreach (var objective in EntitySystem.GetSnapshotList<Objective>()) objective.Cleanup();
        Objective.Create(info.ObjectiveType).Setup(info);

        Stage.ConsumeActionCount(Stage.RemainActionCount - 1);
        EntitySystem.GetSnapshotList<ColorTile>().First(tile => tile.TileColor == TileColor.Red && tile.IsActive())
            .Destroy(EntitySystem.Get<Judge>()!, DestroyType.Match, Tile.DestroyAnimation.Fade);
        // Both ways end the play while the piece is still on its way, which is why Success is
        // false right after.
        if (isGivenUp) new StageMenuCanvasController.GiveUpStage().Dispatch();
        else Stage.ConsumeActionCount(1);
        Assert.False(Stage.Success);
        game.Until(() => EntitySystem.IsExist<StageFinishScenario>(), "waiting for the end");
        // Finishing alone could also be a loss; the success scenario exists just for a win.
        Assert.NotNull(SuccessState);
    }

    [Fact]
    public void A_board_that_no_shuffle_helps_is_lost_without_an_offer_and_covered()
    {
        Stage.ConsumeActionCount(1);
        Judge.ForceShuffleLoop = true;
        new FlowControl.DoFlowControlCall().Dispatch();
        // An offer to continue would stay open as the current dialog, and this wait would then run
        // out.
        Await<StagePrepareDialog>();
        Assert.Equal(["started", "lost"], Reports);
        Assert.Equal((1, false, true), (StagePlayStateModule.ContinuousStageFailCount, StageInputModule.IsEnabled, RunningGame.Shows("StageCanvas/HideStage")));
    }

    [Fact]
    public void A_shuffle_behind_the_offer_of_a_tool_leaves_the_player_all_moves()
    {
        // Opens the shop for a tool before the board is checked, so the shuffle has to wait behind
        // the dialog.
        new ItemModule.BuyRequest { ItemType = ItemType.Hammer }.Request();
        Judge.ForceShuffle = true;
        new FlowControl.DoFlowControlCall().Dispatch();
        Await<ItemBuyDialog>().Cancel(DialogCancelType.Cancel);
        game.Until(() => RunningGame.Shows("StageCanvas/Reshuffle"), "waiting for the shuffle");
        // Input stays locked while the tiles are shuffled and must come back afterwards.
        Assert.False(StageInputModule.IsEnabled);
        game.Until(() => !RunningGame.Shows("StageCanvas/Reshuffle"), "waiting for the end of the shuffle");
        UntilPlayerMayMove();
    }

    [Fact]
    public void A_play_that_is_ended_from_outside_is_lost_once_and_can_be_tried_again()
    {
        Stage.ConsumeActionCount(1);
        new StageFinishDirect.DirectFinishCall().Dispatch();
        // Comes while the first ending is under way and must not count as another loss, hence the
        // 1 below.
        new StageMenuCanvasController.GiveUpStage().Dispatch();
        Await<StageContinueDialog>().Cancel(DialogCancelType.Cancel);
        Await<StagePrepareDialog>().Confirm(DialogConfirmType.Ok);
        UntilPlayerMayMove();
        // Stage is the new try here: the same number 12, no move made yet, and the earlier loss
        // remembered.
        Assert.Equal((12, 0, 1), (EntitySystem.Get<StageData>()!.PlayInfo.StageNumber, Stage.ActionCount, StagePlayStateModule.ContinuousStageFailCount));
        Assert.False(RunningGame.Shows("StageCanvas/HideStage"));
        Assert.Null(Dialog.CurrentDialog);
    }

    /// <summary>
    /// The limit is five losses in a row. A win needs all five before it, while giving up adds one
    /// itself, so 4 + 1 is enough and 3 + 1 is not.
    /// </summary>
    [Theory]
    [InlineData(4, FinishType.Success, null)]
    [InlineData(5, FinishType.Success, "event_level_clear_hard")]
    [InlineData(3, FinishType.Giveup, null)]
    [InlineData(4, FinishType.Giveup, "event_level_clear_fail")]
    public void The_town_hears_of_a_long_run_of_losses(int lossesBefore, FinishType end, string? interaction)
    {
        // Leaves one of the five lives. Giving up takes it, so BuyAtTown is set; a win keeps it.
        Heart.Use(4);
        Stage.ConsumeActionCount(1);
        StagePlayStateModule.ContinuousStageFailCount = lossesBefore;
        // An old entry must not survive, so the rows with null expect it to be cleared.
        TownInteraction.ReservedInteraction = "stale";
        if (end == FinishType.Success) Win();
        else new StageMenuCanvasController.GiveUpStage().Dispatch();
        if (end == FinishType.Success)
        {
            UntilSummary();
            game.Click("StageResult/TouchResult");
        }
        // The reservation is read as the curtain falls, before the town can use it up.
        game.Until(() => TransitionManager.OnTransition, "waiting for the curtain");
        Assert.Equal((interaction, end != FinishType.Success), (TownInteraction.ReservedInteraction, Heart.BuyAtTown));
    }

    [Fact]
    public void Nobody_is_comforted_over_lives_that_are_endless()
    {
        // No life is left in the count, and the endless time added next stands in for it.
        Heart.Use(5);
        Heart.AddInifiniteTime(TimeSpan.FromMinutes(30));
        Stage.ConsumeActionCount(1);
        // Giving up makes this five, which with limited lives would reserve the comforting
        // interaction.
        StagePlayStateModule.ContinuousStageFailCount = 4;
        new StageMenuCanvasController.GiveUpStage().Dispatch();
        // Endless lives allow another try, so its dialog opens and has to be declined to get to
        // the town.
        Await<StagePrepareDialog>().Cancel(DialogCancelType.Cancel);
        game.Until(() => TransitionManager.OnTransition, "waiting for the curtain");
        Assert.Null(TownInteraction.ReservedInteraction);
    }
}
