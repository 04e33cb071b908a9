/*
 * Logs in again and again while the tests move two independent sources of time: Now, the machine's
 * clock, and uptime, the seconds that really went by. The server's answer to each login is
 * compared with `first`, the moment at which the base class has already logged in. The constructor
 * replaces the base class's service, because that one doesn't use the test's uptime.
 */
namespace Services.Tests;

/// <summary>Tests the game's time while the machine's clock is wrong, and after it has been put right.</summary>
public class GameClockTests : ServedAccounts
{
    readonly DateTime first;
    /// <summary>
    /// In seconds. It stands still unless a test adds to it, so the service sees no time pass
    /// between most logins.
    /// </summary>
    double uptime;

    public GameClockTests()
    {
        first = Now;
        Service.Dispose();
        Service = new(new AccountSettings(Folder, "Test", Tables, () => Now, Lines.Add) { Uptime = () => uptime, Warn = Warnings.Add });
    }

    [Theory]
    [InlineData(-2300), InlineData(-3), InlineData(-0.1), InlineData(0.3)]
    public void After_some_starts_with_a_wrong_clock_it_is_right_again(double daysWrong)
    {
        // Logs in at hours 0, 20 and 40. With a clock 2300 days behind, the time must still not
        // fall below `first`.
        for (var hours = 0; hours < 60; hours += 20) Assert.InRange((StartAt(hours / 24.0 + daysWrong) - first).TotalDays, 0, 3);
        Assert.Equal(first.AddDays(4), StartAt(4));
    }

    /// <summary>After any wrong dates, the machine's clock is right, and the player comes at least once a week.</summary>
    [Fact]
    public void It_never_goes_back_and_goes_on_at_the_usual_pace_or_agrees_with_the_machine()
    {
        var random = new Random(1);
        // The largest error in days for one start; the real one is drawn between minus and plus
        // this value.
        double[] errors = [0, 0, 1 / 24.0, 0.6, 4, 30, 3000];
        var (day, latest) = (0.0, first);
        for (var round = 0; round < 300; round++)
        {
            for (var starts = random.Next(4); starts > 0; starts--) Start(errors[random.Next(errors.Length)] * (random.NextDouble() * 2 - 1));
            // The tuple is filled from left to right, so `day` is read after Start has moved it
            // on, and both values belong to the same login.
            var (begin, daysBefore) = (Start(error: 0), day);
            for (var starts = random.Next(1, 8); starts > 0; starts--) Start(error: 0);
            // While the game is a day or more ahead of the machine, it must advance like the real
            // days, less one at most. Nearer than that it may be waiting for the machine, so the
            // pace isn't checked.
            if ((latest - Now).TotalDays >= 1) Assert.InRange((latest - begin).TotalDays, day - daysBefore - 1, day - daysBefore + 0.001);
        }

        DateTime Start(double error)
        {
            // Less than six days go by, which keeps the promise of a visit each week.
            day += random.NextDouble() * random.Next(1, 7);
            var time = StartAt(day + error);
            Assert.True(time >= latest && time >= Now, $"{time} after {latest}, when the machine had {Now}");
            return latest = time;
        }
    }

    [Theory]
    [InlineData(30), InlineData(3), InlineData(1)]
    public void Setting_the_date_to_and_fro_brings_no_time_twice(int days)
    {
        for (var i = 0; i < 10; i++)
        {
            StartAt(days);
            StartAt(0);
            uptime += 1200;
            Ask(new SyncReqV3());
        }
        // The jump counts once, however often it is repeated; beyond it only the ten times 1200
        // seconds of uptime are added.
        Assert.Equal(first.AddDays(days).AddSeconds(10 * 1200), StartAt(0));
    }

    [Fact]
    public void A_clock_that_is_still_behind_but_by_less_lets_no_months_go_by()
    {
        // The machine moves on by 200 days between these logins, but is still behind `first`, so
        // hardly any of them may count.
        StartAt(-300);
        Assert.InRange((StartAt(-100) - first).TotalDays, 0, 7);
    }

    [Fact]
    public void It_runs_on_while_the_machines_clock_has_yet_to_come_so_far()
    {
        StartAt(0.5);
        StartAt(0);
        uptime += 3600;
        Ask(new SyncReqV3());
        // Twelve hours from the first login and one of uptime make 13, although the machine has
        // come only 1.2 hours far.
        Assert.Equal(first.AddHours(13), StartAt(0.05));
    }

    [Fact]
    public void A_new_login_after_the_machines_clock_was_set_back_does_not_repeat_an_hour()
    {
        StartAt(0);
        Now = Now.AddHours(-3);
        uptime += 3600;
        Assert.Equal(first.AddHours(1), LogIn(Me).ServerTime);
    }

    [Fact]
    public void The_last_year_of_all_keeps_nobody_out()
    {
        Now = DateTime.MaxValue.AddMinutes(-5);
        LogIn(Me);
        var begin = StartAt(1);
        // Two days pass between these logins. The time must therefore stop well before
        // DateTime.MaxValue at the first of them, or there would be no room for another day.
        Assert.InRange((StartAt(3) - begin).TotalDays, 1, 2);
    }

    /// <summary>Logs in so many days after the first login, and returns the server's time.</summary>
    DateTime StartAt(double days)
    {
        Now = first.AddDays(days);
        return LogIn(Me).ServerTime;
    }
}
