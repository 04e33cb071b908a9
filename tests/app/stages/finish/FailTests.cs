/*
 * Checks what follows when the moves run out: the offer to continue, its price and goods, and,
 * once it is declined, the recommended booster and the next try. Tests enter a stage, set coins,
 * boosters or losses through Sync and static state, then call RunOutOfMoves and answer the dialogs
 * as they open. The account must be prepared before the dialog that depends on it appears.
 * ShownGoods reads the offer's pictures, and LoseForTheFourthTime brings about the loss that leads
 * to a recommendation.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class FailTests : FinishingStage
{
    [Fact]
    public void Each_continue_is_dearer_and_brings_its_moves_and_bombs_and_only_the_first_can_be_an_advert()
    {
        Enter(12);
        // Covers all six continues below, which cost 13,500 together.
        Sync.GainStoryReward("Test", [ServerItem.NewCoin(20_000)]);
        var erasers = SyncResources.Eraser;
        var director = GameSystem.FindModule<StageDirectorModule>()!;
        // Price, number of bombs and pictures of each continue in turn. The fifth row is the
        // dearest and repeats from then on.
        foreach (var (cost, bombs, goods) in ((int, int, string)[])
        [
            (900, 0, ""), (1200, 1, "Bomb_Horizontal"), (2000, 1, "Bomb_Round eraser"), (2800, 2, "Bomb_Round Bomb_Cube"),
            (3300, 3, "Bomb_Horizontal Bomb_Round Bomb_Cube"), (3300, 3, "Bomb_Horizontal Bomb_Round Bomb_Cube"),
        ])
        {
            // Taken anew in each round, as coins and bombs carry over from one continue to the
            // next.
            var (coins, bombsBefore) = (SyncResources.Coin, EntitySystem.GetSnapshotList<BombTile>().Count);
            RunOutOfMoves();
            // The advert goes with the price of 900, that is, with the first offer. The partner is
            // silent as long as the offer stands.
            Assert.Equal((cost == 900, true), (Await<StageContinueDialog>().AdAvailable, director.VoiceMute));
            Assert.Equal(($"{cost}", goods), (RunningGame.TextOf("DialogCanvas/GoldValueText"), ShownGoods()));
            game.Click("DialogCanvas/OkButton");
            UntilPlayerMayMove();
            Assert.Equal((false, true), (director.VoiceMute, MusicValues.Playlist().StartsWith("StageBgm", StringComparison.Ordinal)));
            Assert.Equal((coins - cost, 5, bombsBefore + bombs), (SyncResources.Coin, Stage.RemainActionCount, EntitySystem.GetSnapshotList<BombTile>().Count));
        }
        // The one eraser came with the third continue. No life is gone, since continuing keeps the
        // same play alive.
        Assert.Equal((erasers + 1, 5), (SyncResources.Eraser, Heart.CurrentState.Count));
        LeaveAtOnce();
        // LeaveAtOnce waits for the server's confirmation, so the result has arrived here, and all
        // six continues belong to one play.
        Assert.Equal(6, Assert.Single(Results).ContinueCount);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_board_without_a_move_is_shuffled_after_a_continue(bool fails)
    {
        Enter(12);
        // With the failure planted, the continued play must still get through its shuffle and back
        // to the player.
        if (fails) PlantedFailure.In("FinishPlay");
        RunOutOfMoves();
        Await<StageContinueDialog>().Confirm(DialogConfirmType.Ok);
        // Set after the offer is answered, so the shuffle falls into the continued play.
        Judge.ForceShuffle = true;
        game.Until(() => RunningGame.Shows("StageCanvas/Reshuffle"), "waiting for the shuffle");
        UntilPlayerMayMove();
        Assert.True(EntitySystem.Get<Adviser>()!.IsActive);
        if (fails) game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void Too_few_coins_buy_nothing_and_the_offer_comes_back()
    {
        Enter(12);
        // Leaves 899 coins, one short of the first price.
        Sync.UseItem([ServerItem.NewCoin(SyncResources.Coin - 899)]);
        RunOutOfMoves();
        var offer = Await<StageContinueDialog>();
        offer.Confirm(DialogConfirmType.Ok);
        game.Until(() => Dialog.CurrentDialog is { IsOpened: true } and not StageContinueDialog, "waiting for the coin shop");
        game.Press(KeyCode.Escape);
        // A new dialog must open; the old one coming back to the front would not do.
        Assert.NotSame(offer, Await<StageContinueDialog>());
        // The life stays reserved, as the play is neither continued nor lost yet.
        Assert.Equal((899, 0, true), (SyncResources.Coin, Stage.RemainActionCount, Heart.ReserveUse));
    }

    [Fact]
    public void Moves_whose_payment_nobody_answered_are_not_paid_again()
    {
        Enter(12);
        // The test sends this request itself, so the game misses the reply.
        var lost = WaitFor.Reply(new PurchaseReq { Kind = PurchaseKind.MoreTurnLv1 });
        game.Until(() => lost.IsTriggered, "waiting for the server");
        // Together with the 900 of the unanswered purchase this empties the account, which the
        // game learns at its next login.
        Sync.UseItem([ServerItem.NewCoin(1100)]);
        GameSystem.FindModule<ServerModule>()!.Close();
        Chore.Execute(ConnectionModule.AssureLogin);
        game.Until(() => SyncResources.Coin == 0, "waiting for the login");
        RunOutOfMoves();
        // With no coins left, the moves can come just from the purchase already paid.
        Await<StageContinueDialog>().Confirm(DialogConfirmType.Ok);
        UntilPlayerMayMove();
        Assert.Equal((0, 5), (SyncResources.Coin, Stage.RemainActionCount));
    }

    /// <summary>
    /// Losses of 4, 8 and 12 recommend something, 0 and 3 nothing. In main stages the result grows
    /// from none at 13 to one slot at 14, two at 20 and three at 23. A repeat stage counts all
    /// three whatever its number.
    /// </summary>
    [Theory]
    [InlineData(StageKind.Main, 14, 0, 0), InlineData(StageKind.Main, 14, 3, 0), InlineData(StageKind.Main, 13, 4, 0)]
    [InlineData(StageKind.Main, 14, 4, 1), InlineData(StageKind.Main, 19, 8, 1), InlineData(StageKind.Main, 20, 4, 2)]
    [InlineData(StageKind.Main, 22, 4, 2), InlineData(StageKind.Main, 23, 12, 3), InlineData(StageKind.Repeat, 1, 4, 3)]
    public void Every_fourth_loss_recommends_a_booster_that_the_player_knows(StageKind kind, int number, int losses, int slots) =>
        Assert.Equal(slots, StageFailScenario.CountRecommendable(new() { Kind = kind, StageNumber = number }, losses));

    [Fact]
    public void A_recommended_booster_that_is_taken_comes_along_to_the_next_try()
    {
        Enter(23);
        // Takes three each of the boosters in slots 0 and 1, so the recommendation falls on slot
        // 2, which is UseBooster3.
        Sync.UseItem([.. Enumerable.Range(0, 2).Select(slot => ServerItem.NewStackable(SyncResources.BoosterIndexToType(slot), 3))]);
        LoseForTheFourthTime();
        Await<BoosterRecommendDialog>().Confirm(DialogConfirmType.Ok);
        Await<StagePrepareDialog>();
        game.Click("DialogCanvas/OkButton");
        UntilPlayerMayMove();
        Assert.True(EntitySystem.Get<StageData>()!.PlayInfo is { UseBooster1: false, UseBooster2: false, UseBooster3: true });
    }

    /// <summary>
    /// With slots 0 and 1 free, slot 2 is recommended; with all three free, the next try opens
    /// without a recommendation.
    /// </summary>
    [Theory]
    [InlineData(2), InlineData(3)]
    public void What_is_free_anyway_is_not_recommended(int freeSlots)
    {
        Enter(23);
        Sync.UseItem([ServerItem.NewStackable(SyncResources.BoosterIndexToType(2), 3)]);
        for (var slot = 0; slot < freeSlots; slot++) InfiniteBooster.AddInfiniteTime(InfiniteBooster.TranslateInfiniteItem(slot), TimeSpan.FromMinutes(30));
        LoseForTheFourthTime();
        if (freeSlots < 3) Assert.Equal(freeSlots, Await<BoosterRecommendDialog>().BoosterIndex);
        else game.Until(() => Dialog.CurrentDialog is StagePrepareDialog, "waiting for the next try");
    }

    [Fact]
    public void Escape_on_the_offer_warns_of_what_an_event_loses_before_it_declines()
    {
        Enter(12);
        GameSystem.Dispatcher.RegisterMethods(new LosingEvent());
        RunOutOfMoves();
        var offer = Await<StageContinueDialog>();
        // The first press shows the warning. The second, 25 frames later, is ignored, and the
        // third, after 40 frames in all, declines the offer.
        game.Press(KeyCode.Escape);
        game.Frames(25);
        // Belongs to a double press, as nobody has read the warning yet.
        game.Press(KeyCode.Escape);
        game.Frames(15);
        Assert.Equal((false, true, false), (offer.IsCanceled, RunningGame.Shows("InfoBubble"), RunningGame.Shows("DialogCanvas/FailCountBubble")));
        game.Press(KeyCode.Escape);
        Await<StagePrepareDialog>();
        Assert.False(RunningGame.Shows("InfoBubble"));
    }

    /// <summary>
    /// Lists the pictures from slot 1 to 3 and skips slots without one, so an offer without goods
    /// gives an empty string.
    /// </summary>
    static string ShownGoods() => string.Join(' ', from slot in Enumerable.Range(1, 3)
                                                   let picture = PlayTarget.Find($"BonusBooster{slot}/BoosterImage")
                                                   where picture != null
                                                   select picture.GetComponent<Image>()!.Sprite!.Name);

    /// <summary>
    /// Expects the player in stage 23, because the stored id has to name the stage being played.
    /// Three losses are set while the offer is open, and declining it adds the fourth.
    /// </summary>
    void LoseForTheFourthTime()
    {
        RunOutOfMoves();
        StagePlayStateModule.LastPlayedStageId = "Main_023";
        StagePlayStateModule.ContinuousStageFailCountTodayWithoutGiveUp = 3;
        Await<StageContinueDialog>().Cancel(DialogCancelType.Cancel);
    }
}
