/*
 * Checks how rows of the schedule become events that start and end. Announce sets the rows as a
 * login does, while setting Schedule alone changes only what the server will answer to the next
 * request. Running frames and skipped hours make EventScheduleModule tell of starts and ends, and
 * arrivals in the town make the event modules take up, introduce and drop their events. The
 * handlers at the end note the schedule's messages in a list.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class ScheduleTests : RunningEvents
{
    const string BOXES = MagicBoxEventModule.EVENT_TYPE;

    readonly List<string> heard = [];

    [Fact]
    public void A_row_is_told_once_when_it_begins_and_once_when_it_ends_or_vanishes()
    {
        // Registered before the first Announce, so that its update is heard too.
        GameSystem.Dispatcher.RegisterMethods(this);
        EventInfoRowV2[] rows = [Row("short", "Fair", 1, 2), Row("short", "Fair", -5, -4), Row("long", "Fair"), Row("backwards", "Fair", 1, -1)];
        Announce(rows);
        // Frames run before each skip, so the schedule is looked at after about 0, 1 and 2 hours:
        // long is running at 0, short begins at 1 and ends at 2. The past row that shares the id
        // short and the row that ends before it begins are never told.
        for (var hour = 0; hour < 3; hour++)
        {
            game.Frames(3);
            Time.Skip(TimeSpan.FromHours(1));
        }
        // Takes long away about 21 hours before its end. Its end is told before the update.
        Announce();
        Assert.Equal(["updated", "+long", "+short", "-short", "-long", "updated"], heard);
    }

    [Fact]
    public void An_arrival_asks_for_the_schedule_again_some_hours_after_the_login()
    {
        Announce(Row("class", TailorClassEventModule.EVENT_TYPE, toHour: 50));
        // Changes the server's list only. The client keeps the class until it asks again, as the
        // first arrival shows, and the class would still have 26 hours left after the skip.
        Schedule = [Row("new", BOXES, toHour: 50)];
        Assert.Equal("TailoringClassInfoDialog", Arrive());
        Time.Skip(TimeSpan.FromHours(24));
        // The first dialog tells that the class is over, as the server no longer lists it.
        Assert.Equal("CloseableDialog MagicBoxDialog", Arrive());
    }

    [Fact]
    public void An_arrival_does_not_wait_for_a_server_that_has_just_gone()
    {
        Announce();
        var lostAt = 0.0;
        // Closes the connection after the other handlers of the request, so the arrival has asked
        // but gets no reply. The clock is noted to measure how long it goes on waiting.
        GameSystem.Dispatcher.RegisterHandler<SyncReqV3>(_ =>
        {
            lostAt = Time.Clock;
            Module<ServerModule>().Close();
        }, priority: (int)HandlerPriority.Last, kind: DispatchKind.Request);
        Time.Skip(TimeSpan.FromHours(24));
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall { ForceToReturnTitle = true });
        new AppStateModule.StartTownCall().Dispatch();
        game.Until(() => GameSystem.FindModule<TownPopupSequenceModule>() is { Current: > TownPopupSequenceModule.Sequence.Popups }, "the next step");
        Assert.InRange(Time.Clock - lostAt, 0, 1);
    }

    [Fact]
    public void Bad_rows_start_nothing_and_the_arrival_ends()
    {
        Announce(Row("what", "Unknown"), Row("backwards", BOXES, 1, -1), Row("twice", BOXES, toHour: 5), Row("twice", BOXES, toHour: 50),
            new() { IsClockTime = true, End = DateTime.MaxValue }, Row("unpaid", SpecialCostumeEventModule.EVENT_TYPE));
        Assert.Equal("MagicBoxDialog", Arrive());
        // Of two rows with the same id the first one counts: it ends after 5 hours, the second
        // after 50.
        Assert.InRange(Module<MagicBoxEventModule>().RemainTime.TotalHours, 4, 5);
        AssertTownIsFree();
    }

    [Fact]
    public void A_running_row_that_is_gone_ends_at_the_next_arrival_and_its_successor_begins_at_the_one_after()
    {
        Announce(Row("first", BOXES), Row("class", TailorClassEventModule.EVENT_TYPE));
        Assert.Equal("MagicBoxDialog TailoringClassInfoDialog", Arrive());
        Announce(Row("second", BOXES));
        // The button of the class goes within a few frames, without an arrival. The goodbye still
        // waits for one.
        game.Frames(90);
        Assert.False(RunningGame.Shows("TownMenuCanvas/TailoringClass"));
        Assert.Equal("CloseableDialog CloseableDialog", Arrive());
        // Arrive runs before EventId is read, as a tuple is evaluated from left to right.
        Assert.Equal(("MagicBoxDialog", "second"), (Arrive(), Module<MagicBoxEventModule>().EventId));
    }

    [Fact]
    public void Who_is_taken_to_a_stage_in_the_middle_of_an_introduction_has_the_event_and_is_introduced_to_it_afterwards()
    {
        Announce(Row("boxes", BOXES));
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall { ForceToReturnTitle = true });
        new AppStateModule.StartTownCall().Dispatch();
        game.Until(() => GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true }, "waiting for the host");
        game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, 26)! });
        game.Frames(60);
        // The introduction is dropped on the way to the stage, but the event had been taken up
        // before it was shown.
        Assert.Equal((false, "boxes"), (Module<DialogModule>().IsExists(typeof(MagicBoxDialog)), Module<MagicBoxEventModule>().EventId));
        Assert.Equal(("MagicBoxDialog", ""), (ArriveFromHere(), Arrive()));
    }

    [Fact]
    public void A_developers_row_takes_the_place_of_the_servers_while_it_is_live()
    {
        var manager = Module<EventManagerModule>();
        List<EventInfoRowV2> server = [Row("server", BOXES)];
        BasicStorage.OverrideEvents.AddRange([Row("own", BOXES, toHour: 1), Row("early", BOXES, fromHour: 3)]);
        manager.UpdateEvents(server);
        Assert.Equal((true, null), (manager.GetEventInfo("own") != null, manager.GetEventInfo("server")));
        Time.Skip(TimeSpan.FromHours(4));
        manager.UpdateEvents(server);
        // The early row would be running by now, from hour 3 to 24. That the server's row is back
        // and the list is empty shows that a row which has not begun isn't kept for later.
        Assert.Equal((0, server[0]), (BasicStorage.OverrideEvents.Count, manager.GetEventInfo("server")));
    }

    [Handler] void Handler(EventScheduleModule.EventStarted msg) => heard.Add("+" + msg.EventId);
    [Handler] void Handler(EventScheduleModule.EventEnded msg) => heard.Add("-" + msg.EventId);
    [Handler] void Handler(EventScheduleModule.EventInfoUpdated msg) => heard.Add("updated");
}
