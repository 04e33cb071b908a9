/*
 * Checks the bar of counters in the town: where its widgets stand, how they show and hide, which
 * numbers they display and when they take clicks. The tests send their wishes as dispatched calls
 * under the tag "test" and read the widgets through Bar and Coins of the base class. Widgets move
 * over several frames, so a test waits before it reads a position, whereas states and texts are
 * often read at once.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class StatusBarTests : RunningPurse
{
    const StatusType FIVE = StatusType.Default | StatusType.EventTicket | StatusType.SeasonCoin;

    [Fact]
    public void Coin_and_ticket_close_up_and_no_widgets_overlap()
    {
        game.Resize(960, 720);
        (StatusType Shown, bool FixCoin, float CoinX, float TicketX)[] cases =
        [
            (FIVE, false, 290, 540),
            (StatusType.Coin | StatusType.EventTicket, false, 50, 300),
            (StatusType.Coin | StatusType.EventTicket, true, 290, 540),
            (StatusType.Heart | StatusType.EventTicket, false, 290, 300),
            (StatusType.EventTicket, false, 50, 50),
            (StatusType.NonstopEventDefault | StatusType.EventTicket, false, 290, 540),
        ];
        // Where coin and ticket are both asked for, the ticket stands 250 to the right: at 300 for
        // a coin at 50, at 540 for one at 290. The coin's place is compared even when it is not
        // asked for, as with heart and ticket, where the two give 290 and 300.
        foreach (var (shown, fixCoin, coinX, ticketX) in cases)
        {
            // VisibleStatus None takes away the usual widgets, so the forced set is all that
            // remains.
            new PlayerStatus.SetVisibleCall { Tag = "test", VisibleStatus = StatusType.None, ForcedVisibleStatus = shown, FixCoinToRightPosition = fixCoin }
                .Dispatch();
            game.Frames(45);
            // The flags stand on both sides only to name the case when the check fails.
            Assert.Equal((shown, coinX, ticketX), (shown, X(StatusType.Coin), X(StatusType.EventTicket)));
            // Sorted by the left edge, so that comparing neighbours is enough to find any overlap.
            var boards = EntitySystem.GetSnapshotList<StatusEntity>().Select(widget => widget.RectTr).Where(board => board.Node.ActiveSelf)
                .Select(board => (Left: RectTransformEx.GetWorldCornerMin(board).X, Right: RectTransformEx.GetWorldCornerMax(board).X)).Order().ToList();
            // Each bit of the flags is one widget, so nothing from the round before may still be
            // active.
            Assert.Equal(int.PopCount((int)shown), boards.Count);
            Assert.All(boards.Zip(boards.Skip(1)), pair => Assert.True(pair.First.Right < pair.Second.Left, $"overlap in {shown}"));
        }

        static float X(StatusType type) => Bar.FindStatus(type)!.RectTr.AnchoredPosition.X;
    }

    [Fact]
    public void A_widget_ends_what_it_began_and_then_follows_the_last_word()
    {
        new PlayerStatus.SetVisibleCall { Tag = "test", VisibleStatus = StatusType.None }.Dispatch();
        game.Frames(3);
        // The new wish comes while the widget is on its way out. It goes on hiding first, and
        // after 45 frames it is back in its place.
        new PlayerStatus.SetVisibleCall { Tag = "test" }.Dispatch();
        Assert.Equal(StatusEntity.State.Hiding, Coins.CurrentState);
        game.Frames(45);
        Assert.Equal((StatusEntity.State.Show, -20), (Coins.CurrentState, Coins.RectTr.AnchoredPosition.Y));

        // An animation that is interrupted must not leave the counter enlarged.
        Coins.Pop();
        game.Frames(8);
        Assert.True(Coins.RectTr.LocalScale.X > 1.05f);
        // The counter is enlarged eight frames into the pop. An instant refresh has to bring its
        // scale back to exactly 1.
        Bar.RefreshVisible(instant: true);
        Assert.Equal(1, Coins.RectTr.LocalScale.X);
    }

    [Fact]
    public void A_change_of_state_forgets_all_that_was_asked()
    {
        AccountLine.Win(stage: 30);
        var tickets = EntitySystem.Get<EventTicketStatus>()!;
        tickets.SetTrackMode(isTrackMode: false, 3);
        Assert.False(tickets.Button.Interactable);
        // This pins the number on the widget: the text still reads 7 after the gain of 5 coins
        // below.
        Coins.SetTrackMode(isTrackMode: false, 7);
        EntitySystem.Get<HeartStatus>()!.SetTrackMode(isTrackMode: false, new(2, InfiniteStatus: false, default));
        Reports.GainStoryReward("test", [ServerItem.NewCoin(5)]);
        Assert.Equal(("7", "2"), (RunningGame.TextOf("CoinStatus/Text"), RunningGame.TextOf("HeartStatus/CountText")));
        PlayerStatus.LockOverDialogs("test");
        // With this the bar carries all that the change of state must clear: pinned numbers, a
        // disabled button, a lock and a forced set.
        new PlayerStatus.SetVisibleCall { Tag = "test", ForcedVisibleStatus = FIVE }.Dispatch();

        game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateFrom("Main", 4)! });
        Assert.Equal(("rest", "None"), (PurseValues.Bar(), PurseValues.Counters()));
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(() => PurseValues.Counters() == "Default" && PurseValues.Bar() == "rest", "waiting for the bar");
        // The text is the balance again, with the 5 coins gained in it and no trace of the pinned
        // 7.
        Assert.Equal(("2005", true), (RunningGame.TextOf("CoinStatus/Text"), tickets.Button.Interactable));
    }

    [Fact]
    public void Without_a_store_the_coins_take_no_click_whoever_enables_them()
    {
        SyncReportModule.StoreEnable = false;
        // Even a forced wish does not win over StoreEnable.
        new PlayerStatus.SetEnableCall { Tag = "test", ForcedEnableStatus = StatusType.Coin }.Dispatch();
        Assert.False(Coins.Button.Enabled);
    }

    [Fact]
    public void The_studio_has_batteries_and_a_clock_that_stops_at_zero()
    {
        new WorldMapModule.RegionUpdating { Before = "ZirizHouse", After = TownModule.EVENT_REGION_ID }.Dispatch();
        // No frame passes between the call and the check, so the set of counters has to change
        // within the dispatch.
        Assert.Equal("NonstopEventDefault", PurseValues.Counters());
        // The half second is a margin: the clock still reads 01:30 if a little time passes before
        // the check. After the seven minutes the end lies about 330 seconds back, and the clock
        // must not run below zero.
        new EventTimeStatus.SetEventInfoCall { EventInfo = new() { Id = "studio", IsClockTime = true, End = TimeModule.Now().AddSeconds(90.5) } }.Dispatch();
        Assert.Equal("01:30", RunningGame.TextOf("EventTimeStatus/Text"));
        Time.Skip(TimeSpan.FromMinutes(7));
        game.Frames(1);
        Assert.Equal("00:00", RunningGame.TextOf("EventTimeStatus/Text"));
        new WorldMapModule.RegionUpdating { Before = TownModule.EVENT_REGION_ID, After = "ZirizHouse" }.Dispatch();
        Assert.Equal("Default", PurseValues.Counters());
    }
}
