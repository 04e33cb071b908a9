/*
 * Plays stages to their win in a running game and checks what follows: leftover moves become
 * bombs, coins are added up, the result window appears, and rewards are paid and reported. A
 * typical test calls Enter, then Win, then waits for a SuccessState or for UntilSummary before it
 * clicks or reads. The order matters, because balances, on-screen counters and reports change at
 * different moments, so expected values have to be taken before the step that changes them.
 * Clicking StageResult/TouchResult during the bonus phase skips to the summary, and clicking it
 * there pays and moves on, while LeaveAtOnce tests the way out that bypasses these clicks.
 */
using Varnok.Protocol;
using static Varnok.StageSuccessScenario;

namespace Tessaly.Tests;

public sealed class SuccessTests : FinishingStage
{
    /// <summary>
    /// Parses the text on screen, so it throws unless the window holds a plain number. The tests
    /// read it only after UntilSummary.
    /// </summary>
    static int ShownCoins => int.Parse(RunningGame.TextOf("StageResult/Gold/Text"));
    /// <summary>
    /// Asks for a new snapshot at each read, so a test that compares two moments must keep the
    /// first list in a variable.
    /// </summary>
    static List<BombTile> Bombs => EntitySystem.GetSnapshotList<BombTile>();

    [Fact]
    public void The_spots_of_the_basic_reward_add_up_to_it()
    {
        // Tries 76 pairs, among them rewards smaller than the number of spots. With 3 coins on 19
        // spots, some shares must be zero and none negative.
        foreach (var (reward, spots) in from reward in (int[])[0, 3, 50, 100] from spots in Enumerable.Range(1, 19) select (reward, spots))
        {
            var shares = Split(reward, spots).ToList();
            // Min throws on an empty sequence, so the spots start at 1.
            Assert.Equal((spots, reward, true), (shares.Count, shares.Sum(), shares.Min() >= 0));
        }
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "Horizontal Vertical")]
    [InlineData(4, "Homing Horizontal Round Vertical")]
    public void Leftover_moves_become_the_bombs_that_the_player_knows(int number, string kinds)
    {
        // The kinds are one string in which each bomb's type is looked up. An empty string means
        // that the stage makes no bombs and the 12 moves stay unspent.
        Enter(number);
        // Taken before the win, so that bombs already on the board aren't counted as made from
        // moves.
        var before = Bombs;
        Win(movesLeft: 12);
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        var placed = Bombs.Except(before).ToList();
        Assert.Equal(kinds.Length > 0 ? (12, 0) : (0, 12), (placed.Count, Stage.RemainActionCount));
        // Passes on an empty list too, so for stage 1 the count above is the real check. It
        // doesn't demand that each listed kind turns up.
        Assert.All(placed, bomb => Assert.Contains($"{bomb.BombType}", kinds));
        Assert.Equal((number >= 4, false, false), (RunningGame.Shows("StageResult/SkipText"), Heart.ReserveUse, StageInputModule.IsEnabled));
    }

    [Fact]
    public void A_skip_pays_for_the_bombs_that_are_left_and_the_counters_wait_for_their_prizes()
    {
        Enter(12);
        var (coins, stars, tickets) = (SyncResources.Coin, SyncResources.Star, SyncResources.EventTicket);
        Win(movesLeft: 6);
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        // Must be read while the bombs are still on the board. The basic reward is 50, a round
        // bomb adds 2 and another bomb 1: six bombs with two round ones give 50 + 4 + 4 = 58.
        var earned = 50 + Bombs.Sum(bomb => bomb.BombType == BombType.Round ? 2 : 1);
        // The skip must record the bombs still on the board as used, just as if they had gone off.
        var used = UserRecord.Get(UserRecordType.UseBomb).IntArg + Bombs.Count;
        game.Click("StageResult/TouchResult");
        UntilSummary();
        Assert.Equal(used, UserRecord.Get(UserRecordType.UseBomb).IntArg);
        // The summary already shows the earned coins, but the balance hasn't moved yet.
        Assert.Equal((earned, coins), (ShownCoins, SyncResources.Coin));

        game.Click("StageResult/TouchResult");
        Assert.Equal((coins + earned, stars + 1, tickets + 2), (SyncResources.Coin, SyncResources.Star, SyncResources.EventTicket));
        // The balances have grown by now, while the counters still show the old values. They catch
        // up later, which the last line of the test checks for the coins.
        Assert.Equal((coins, tickets), (EntitySystem.Get<CoinStatus>()!.CoinValue, EntitySystem.Get<EventTicketStatus>()!.EventTicketValue));
        UntilTown();
        // The report carries the 6 moves left at the win, although they have been turned into
        // bombs since.
        Assert.Equal((earned, 6), (Assert.Single(Results).CoinRewarded, Results[0].TurnLeft));
        Assert.Equal((coins + earned, 13), (EntitySystem.Get<CoinStatus>()!.CoinValue, SyncResources.StageNumber));
    }

    /// <summary>Butterfly bombs are set off after half a second, burst after another half, and then let go of their butterflies.</summary>
    [Theory]
    [InlineData(0.3f), InlineData(0.7f), InlineData(1.05f), InlineData(1.3f)]
    public void Each_butterfly_counts_once_whenever_the_bonus_phase_is_skipped(float seconds)
    {
        // The times fall before the bombs are set off (0.3), between that and the burst (0.7), and
        // after the burst (1.05 and 1.3), so a butterfly is caught in its different stages.
        Enter(12);
        Win(movesLeft: 12);
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        var butterflies = Bombs.Count(bomb => bomb.BombType == BombType.Homing);
        // Without a homing bomb the final comparison would be 0 with 0 and prove nothing.
        Assert.NotEqual(0, butterflies);
        // Turns seconds into frames at 60 a second, so 0.3 becomes 18.
        game.Frames((int)(60 * seconds));
        game.Click("StageResult/TouchResult");
        UntilSummary();
        Assert.Equal(butterflies, EntitySystem.Get<StageData>()!.UsedButterflyCountOnStage);
    }

    [Theory]
    [InlineData(null), InlineData(State.Prepare), InlineData(State.BasicGoldReward), InlineData(State.DeployBombs), InlineData(State.UseBombs)]
    [InlineData(State.DisplayResult)]
    public void A_win_that_is_left_early_is_paid_once(State? leftIn)
    {
        // A null state stands for leaving before the celebration has begun; the other cases leave
        // in the named state.
        Enter(12);
        var coins = SyncResources.Coin;
        // A paused board never comes to rest, so the celebration doesn't begin.
        Stage.IsPaused = leftIn == null;
        Stage.WaitIdle();
        // Spends all but 3 moves, which the smallest expected reward below depends on.
        Stage.ConsumeActionCount(Stage.RemainActionCount - 3);
        // Sets the pause once more, so that it has the value the case needs at the moment of the
        // win.
        Stage.IsPaused = leftIn == null;
        new Stage.DevForceFinish { Success = true }.Dispatch();
        game.Until(() => SuccessState == leftIn, "waiting for " + leftIn);
        LeaveAtOnce();
        // Gives a second payment or a late window time to show up before the checks.
        game.Frames(60);

        Assert.Equal(["started", "won"], Reports);
        // Leaving at the result must include the bombs of the 3 moves, at least 1 coin each, so 50
        // + 3 = 53. Earlier exits are only held to the basic 50.
        Assert.InRange(Results[0].CoinRewarded, leftIn == State.DisplayResult ? 53 : 50, 200);
        // Compares the balance with the reported amount, so a win paid twice or not at all fails
        // here.
        Assert.Equal((13, coins + Results[0].CoinRewarded, 5), (SyncResources.StageNumber, SyncResources.Coin, Heart.CurrentState.Count));
        Assert.Equal((SyncResources.Coin, 1), (EntitySystem.Get<CoinStatus>()!.CoinValue, StagePlayStateModule.ContinuousStageSuccessCount));
        Assert.False(Dialog.CurrentDialog is ImageTemplateDialog || RunningGame.Shows("StageResult"));
    }

    [Fact]
    public void A_new_login_during_the_celebration_leaves_the_win_to_its_end()
    {
        Enter(12);
        Win();
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        var server = GameSystem.FindModule<ServerModule>()!;
        server.Close();
        // The link must be seen closed first, or the wait for IsOpened below could be met by the
        // old connection.
        game.Until(() => !server.IsOpened, "closing the link");
        Chore.Execute(ConnectionModule.AssureLogin());
        game.Until(() => server.IsOpened && Sync.IsJournalEmpty, "waiting for the login");
        // The login alone must not settle the win: stage and star stay as they were until the
        // celebration is left.
        Assert.Equal((12, 1), (SyncResources.StageNumber, SyncResources.Star));
        LeaveAtOnce();
        Assert.Equal(["started", "won"], Reports);
        Assert.Equal((13, 2), (SyncResources.StageNumber, SyncResources.Star));
    }

    [Fact]
    public void A_win_never_lowers_the_stage_number()
    {
        Enter(12);
        // Leaves stage 12 unwon, so the account stays at 12 while the older stage 5 is played.
        // Counting on from the won stage would give 6.
        LeaveAtOnce();
        Enter(5);
        Win();
        LeaveAtOnce();
        Assert.Equal((12, 12), (SyncResources.StageNumber, GameSystem.FindModule<InventoryModule>()!.Server.StageNumber));
    }

    [Fact]
    public void The_town_and_the_events_hear_of_a_won_main_stage()
    {
        var hunt = new ButterflyHunt();
        GameSystem.Dispatcher.RegisterMethods(hunt);
        Enter(14);
        // Puts 3 butterflies on record before the win, so the number caught can't be zero.
        UserRecord.Increase(UserRecordType.UseButterfly, 3);
        Win();
        UntilSummary();
        // Read at the summary, before the click that makes the game send its query to the
        // listener.
        var caught = EntitySystem.Get<StageData>()!.UsedButterflyCountOnStage;
        game.Click("StageResult/TouchResult");
        Assert.Equal((true, caught), (TownPopupSequenceModule.IsMainStageCleared, hunt.Caught));
        Assert.True(caught >= 3);
        game.Until(() => TransitionManager.OnTransition, "waiting for the curtain");
        Assert.True(LimitedCostumeMenu.NeedAutoPopUp);
        // The flag is static, so it is put back for whatever runs later in the same process.
        LimitedCostumeMenu.NeedAutoPopUp = false;
    }

    [Fact]
    public void The_server_hears_of_the_hunt_once_when_the_last_bombs_are_counted()
    {
        var told = new List<string>();
        GameSystem.Dispatcher.RegisterHandler<EventHappened>(report => told.Add($"{report.EventName} {report.Args}"), kind: DispatchKind.Request);
        Enter(14);
        var hunt = GameSystem.FindModule<ButterflyCollectingEventModule>()!;
        // Began an hour ago and ends in two days, so the event is running during the test.
        hunt.StartEvent("hunt", Time.UtcNow.AddHours(-1), Time.UtcNow.AddDays(2));
        UserRecord.Increase(UserRecordType.UseButterfly, 3);
        Win(movesLeft: 8);
        UntilSummary();
        // At the summary just the 3 recorded butterflies are collected, and nothing has been sent.
        Assert.Equal((3, 0), (hunt.CollectedCount, told.Count));
        game.Click("StageResult/TouchResult");
        UntilTown();
        // The 3 from before plus 1 to 8 from the bombs of the 8 leftover moves.
        Assert.InRange(hunt.CollectedCount, 4, 11);
        Assert.Equal($"ButterflyCatched EventId=hunt,Count={hunt.CollectedCount}", Assert.Single(told));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tool_that_a_stage_has_lent_is_introduced_at_its_end_or_else_in_the_town_and_the_player_has_three(bool isLeftEarly)
    {
        Enter(7);
        TutorialOptions.IsTutorialOn = true;
        Win();
        UntilSummary();
        if (isLeftEarly) LeaveAtOnce();
        else game.Click("StageResult/TouchResult");
        // The tuple is evaluated from left to right, so the eraser count is read once the dialog
        // is open.
        Assert.Equal((3, 3), (Await<NewBoosterDialog>().BoosterIndex, SyncResources.Eraser));
        // A high window would still show it below the dialog.
        Assert.False(RunningGame.Shows("StageResult/Moneybox"));
    }

    [Fact]
    public void A_runway_stage_gives_no_star_and_moves_its_series_on_once()
    {
        BasicStorage.RepeatStageGroup = StageProgressModule.DEFAULT_REPEAT_GROUP;
        // The series stands at 101 although the stage played is 001, so 102 at the end shows one
        // step on from the stored position.
        BasicStorage.RepeatStageCurrent = 101;
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId("RepeatS01_001") }.Dispatch();
        UntilPlayerMayMove();
        Win();
        UntilSummary();
        Assert.Equal((true, false), (RunningGame.Shows("StageResult/Emblem"), RunningGame.Shows("StageResult/Star")));
        game.Click("StageResult/TouchResult");
        game.Until(() => SuccessState == State.Ended, "waiting for the end");
        Assert.Equal((102, 0, 2), (BasicStorage.RepeatStageCurrent, SyncResources.Star, SyncResources.EventTicket));
    }

    [Fact]
    public void Five_bombs_that_the_bonus_phase_makes_bring_all_colours_to_calm_it()
    {
        Enter(12);
        Win(movesLeft: 6);
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        var data = EntitySystem.Get<StageData>()!;
        Assert.InRange(data.UsableColorCount, 3, 5);
        // Skips locked cells, because the matches are spawned on these tiles. The slice throws if
        // fewer than five tiles qualify, so the test can't go on with too few bombs.
        foreach (var tile in EntitySystem.GetSnapshotList<ColorTile>().FindAll(tile => tile.IsActive() && !EntitySystem.Get<Grid>()!.IsLocked(tile.Cell))[..5])
            EntityPool<Match>.SpawnSetup(new MatchTestResult { Success = true, Origin = tile.Cell, BombType = BombType.Round });
        game.Until(() => data.UsableColorCount == 6, "waiting for all colours");
    }

    [Fact]
    public void A_bomb_that_cannot_be_used_does_not_hold_the_bonus_phase()
    {
        Enter(12);
        Win(movesLeft: 1);
        game.Until(() => SuccessState == State.UseBombs, "waiting for the bonus phase");
        // One leftover move makes one bomb, and Single confirms it. The lock keeps that bomb from
        // being used, yet the summary must still come and pay 1 or 2 coins for it.
        EntitySystem.Get<Grid>()!.Lock(Assert.Single(Bombs).Cell, EntitySystem.Get<Judge>()!);
        UntilSummary();
        Assert.InRange(ShownCoins, 51, 52);
    }

    [Fact]
    public void Only_its_own_advert_doubles_the_coins_and_only_once_before_the_report()
    {
        Enter(12);
        Win();
        UntilSummary();
        var earned = ShownCoins;
        // Neither another kind of advert nor a failed one may change the amount.
        Watched(AdKind.BonusMove, success: true);
        Watched(AdKind.DoubleBonusReward, success: false);
        Assert.Equal(earned, ShownCoins);
        Watched(AdKind.DoubleBonusReward, success: true);
        Watched(AdKind.DoubleBonusReward, success: true);
        // Two successful adverts give twice the coins, not four times.
        Assert.Equal(2 * earned, ShownCoins);
        game.Click("StageResult/TouchResult");
        UntilTown();
        Assert.Equal(2 * earned, Assert.Single(Results).CoinRewarded);

        void Watched(AdKind kind, bool success)
        {
            new AdModule.WatchFinished { AdKind = kind, Success = success }.Dispatch();
            // Lets the shown number settle before it is read.
            game.Frames(40);
        }
    }

    sealed class ButterflyHunt
    {
        public int Caught { get; private set; }

        /// <summary>
        /// Adds up the counts, so the total is right whether the game sends one query or several.
        /// </summary>
        [Handler]
        bool Handler(ButterflyCollectingEventModule.AddButterflyQuery query)
        {
            Caught += query.Count;
            return true;
        }
    }
}
