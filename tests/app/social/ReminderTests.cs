/*
 * Follows the reminders that the game reserves with the platform as events happen and time passes.
 * Tests dispatch a game event or change a stored date, then compare the ids and due times in
 * Platform.Reserved. GoTo moves the clock to a time of the reminder module and runs two frames, so
 * that due reminders are dealt with first. Steps within a test build on each other, since reserved
 * reminders stay until they are due, replaced or cancelled.
 */
using Services;

namespace Tessaly.Tests;

/// <summary>Tests which reminders the platform gets, and how they are shown. The game starts on the 10th at noon.</summary>
public sealed class ReminderTests : IDisposable
{
    readonly RunningGame game = new();

    static Reminders Platform => ((LocalPlatform)Lusk.Platform).Reminders;
    static LocalPushModule Module => GameSystem.FindModule<LocalPushModule>()!;

    public ReminderTests() => game.StartUp();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_group_takes_its_hours()
    {
        // Ids from 1001 are the daily reminders, laid out as soon as the game has started.
        Assert.Equal((42, "10 16:00", "10 22:00"), (Platform.Reserved.Count, When(1001), When(1002)));
        (string Now, Action Happening, string Expected)[] steps =
        [
            ("11 05:00", Tickets, "2001=11 16:00, 2002=12 09:00"),
            ("11 10:00", UseLife, "2001=11 16:00, 2002=12 09:00"),
            ("11 13:30", UseLife, "2001=11 16:00, 3001=11 22:00, 2002=12 09:00"),
            ("11 15:00", Tickets, "1101=11 16:00, 3001=11 22:00, 2001=12 09:00, 2002=12 16:00"),
            ("12 17:00", UseLife, "3001=12 22:00, 3002=13 09:00"),
            ("12 17:01", () => Heart.AddInifiniteTime(TimeSpan.FromHours(1)), "3002=13 09:00"),
            ("13 20:05", () => Offer("2|3|12"), "4001=13 22:05, 4003=14 08:05"),
            ("13 20:06", () => new SpecialOfferModule.SpecialOfferPurchased().Dispatch(), ""),
            ("14 10:00", () => Bank("14 15:30"), "5001=14 13:30"),
            ("14 10:01", () => Bank("14 12:00"), ""),
            // The first bank gets more time instead of closing.
            ("14 10:02", () => Bank("14 15:30", PiggyBankModule.TYPE_A_PID), ""),
            ("14 10:03", () => Costume("24 05:00"), "6001=17 09:00, 6002=20 09:00, 6003=22 09:00"),
            ("14 10:04", () => new SpecialCostumeEventModule.End().Dispatch(), ""),
        ];
        foreach (var (now, happening, expected) in steps)
        {
            // The steps share one game and only go forward. At 05:00 tickets pass over the slot at
            // 09:00 and take 16:00. At 15:00 the same reminder moves to the next morning, and 1101
            // appears in the slot that it leaves.
            GoTo(now);
            happening();
            // Leaves out the daily ones, whose ids stay below 1100, but keeps 1101.
            var special = Platform.Reserved.Where(reminder => reminder.Id > 1100).Select(reminder => $"{reminder.Id}={When(reminder.Id)}");
            // The time stands on both sides only so that a failure tells which step it was.
            Assert.Equal($"{now}: {expected}", $"{now}: {string.Join(", ", special)}");
            Assert.Distinct(Platform.Reserved.Select(reminder => reminder.Due));
            // A brace would be a placeholder that nobody has filled in.
            Assert.All(Platform.Reserved, reminder => Assert.DoesNotContain('{', reminder.Text));
        }

        static void UseLife() => Assert.True(Heart.Use(1));

        // The hours count from the beginning of the offer. At 20:05, "2|3|12" gives 22:05, which
        // is just before the night, 23:05, which is dropped, and 08:05 the next day. The dropped
        // one keeps its number, so 4001 is followed by 4003.
        static void Offer(string hours) => new SpecialOfferModule.SpecialOfferBegin { Args = new(new("localPush=" + hours)) }.Dispatch();

        static void Bank(string end, string pid = PiggyBankModule.TYPE_B_PID)
        {
            BasicStorage.PiggyBankProductId = pid;
            // Both values must be stored before the event, which carries none itself. The reminder
            // comes two hours before the end: 15:30 gives 13:30, while 12:00 gives 10:00, which
            // has passed at 10:01, so none is reserved.
            BasicStorage.PiggyBankExpireTime = At(end);
            new PiggyBankModule.OfferBegined().Dispatch();
        }

        static void Costume(string end)
        {
            StashStorage.SetDateTime("SPECIAL_COSTUME_EVENT_END_DATE", At(end));
            new SpecialCostumeEventModule.Begin().Dispatch();
        }
    }

    [Fact]
    public void Who_logs_in_again_is_reminded_of_the_same()
    {
        Heart.Use(1);
        (int, DateTime)[] before = [.. Reserved()];
        Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
        // Logging out empties the list, which is why the reminders have been copied into an array
        // before it.
        game.Until(() => Platform.Reserved.Count == 0, "logging out");
        game.StartUp();
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        Assert.Equal(before, Reserved());

        static IEnumerable<(int, DateTime)> Reserved() => Platform.Reserved.Select(reminder => (reminder.Id, reminder.Due));
    }

    /// <summary>The game goes on from the wrong date, but the machine shows the reminders on its own.</summary>
    [Theory]
    [InlineData(16, "11 12:00"), InlineData(64, "11 12:00"), InlineData(72, "10 22:00")]
    public void After_some_hours_with_a_clock_ahead_none_comes_too_early(int hoursAhead, string expected)
    {
        // The clock goes ahead and then back by the same hours, with a new login after each
        // change, so the machine ends at the right time. After 72 hours, which are whole days, the
        // hour agrees and the slot is 22:00 as usual. With 16 or 64 it doesn't, and the reminder
        // waits until noon.
        foreach (var hours in (int[])[hoursAhead, -hoursAhead])
        {
            Time.UtcNow = Time.UtcNow.AddHours(hours);
            GameSystem.FindModule<ServerModule>()!.Close();
            var login = Chore.Execute(ConnectionModule.AssureLogin);
            game.Until(() => login.IsDone, "logging in");
        }
        Tickets();
        game.Frames(2);
        Assert.Equal([expected], Platform.Reserved.Where(reminder => reminder.Id == 2001).Select(reminder => When(reminder.Id)));
    }

    [Fact]
    public void A_new_day_lays_the_daily_ones_out_anew_and_the_hours_have_sharp_edges()
    {
        GoTo("11 10:30");
        new LocalPushModule.CheckDate().Dispatch();
        Assert.Equal(Enumerable.Range(1001, 43), Platform.Reserved.Select(reminder => reminder.Id));
        Assert.Equal(("11 12:00", "17 09:00"), (When(1001), When(1024)));
        // A second object on the same folder has the same list, so the reminders are on disk and
        // not only in memory.
        Assert.Equal(Platform.Reserved, new Reminders(() => game.Folder).Reserved);

        string[] edges = ["11 16:00:00", "11 16:00:01", "11 22:00:01"];
        // The slots are 09:00, 16:00 and 22:00. A time exactly on a slot still takes it, and one
        // second later takes the next.
        Assert.Equal([At("11 16:00"), At("11 22:00"), At("12 09:00")], edges.Select(At).Select(LocalPushModule.GetTypeATime));
        edges = ["11 22:10:00", "11 22:10:01", "11 07:59:59", "11 08:00:00"];
        // The night begins after 22:10:00 and ends at 08:00:00, and both of these moments still
        // count as day.
        Assert.Equal([false, true, true, false], edges.Select(At).Select(LocalPushModule.IsNight));

        // Reminders that become due while the game is closed are dropped.
        Time.Skip(TimeSpan.FromHours(2));
        Assert.Null(new Reminders(() => game.Folder).TakeDue());
    }

    [Fact]
    public void A_reminder_stands_in_the_title_of_a_window_that_is_not_in_front()
    {
        Tickets();
        Assert.Equal("Tessaly", TitleAt("10 16:01", isInFront: true));
        // The reminder of 16:00 was used up while the window was in front, so it doesn't turn up
        // when the window goes back.
        Assert.Equal("Tessaly", TitleAt("10 16:02", isInFront: false));

        I18N.ChangeLanguage(LangCode.DE);
        // Reserved reminders hold finished text, so they have to be laid out again after a change
        // of language.
        new LocalPushModule.ResetAll().Dispatch();
        Assert.Equal("(1) Tessaly: " + BasicStorage.LocalPushes[2001].GetLocalizedString(), TitleAt("10 22:01", isInFront: false));
        Assert.Equal("Tessaly", TitleAt("10 22:02", isInFront: true));

        Module.Enabled = false;
        Assert.Equal("Tessaly", TitleAt("11 09:01", isInFront: false));
        Module.Enabled = true;
        Assert.StartsWith("Tessaly: ", TitleAt("11 22:01", isInFront: false));

        string TitleAt(string time, bool isInFront)
        {
            game.SetInFront(isInFront);
            GoTo(time);
            return Screen.Title;
        }
    }

    static void Tickets() => new TicketMachineModule.TicketReceived().Dispatch();
    static DateTime At(string dayAndTime) => DateTime.Parse("2026-06-" + dayAndTime);
    /// <summary>
    /// Throws if the id is not reserved or is there twice, so comparing a time also checks that
    /// there is exactly one.
    /// </summary>
    static string When(int id) => $"{Platform.Reserved.Single(reminder => reminder.Id == id).Due:dd HH:mm}";

    void GoTo(string time)
    {
        // Measured against the module's own clock, which the expected times refer to, and not
        // against UTC.
        Time.Skip(At(time) - Module.Now());
        game.Frames(2);
    }
}
