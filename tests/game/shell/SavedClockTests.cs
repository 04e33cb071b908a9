/*
 * Plays a series of game starts at dates that jump ahead and back, and checks what endless lives,
 * charging lives and stored dates are worth afterwards. A test calls StartAt, changes a value, may
 * store it with StorageModule.SaveNow, and calls StartAt again with another date. No test here
 * runs a frame: the date changes through StartAt, which is a new start, and through Time.Skip,
 * which is time spent in the running game.
 */
using Varnok.Model;

namespace Varnok.Tests;

/// <summary>Tests what is left of saved times while the device's clock is wrong, and after it has been put right.</summary>
public sealed class SavedClockTests : RunningShell
{
    /// <summary>
    /// The right time, from which the tests count their offsets. AddHours and its kin keep the Utc
    /// kind.
    /// </summary>
    static readonly DateTime noon = new(2026, 6, 10, 12, 0, 0, DateTimeKind.Utc);

    public SavedClockTests() : base(("Scenes/Shell", "<Scene/>"))
    {
        Register<StorageModule<BasicStorage>>();
        Register<StorageModule<StashStorage>>();
        Register<TimeModule>();
        Register<Heart>();
    }

    /// <summary>
    /// A gift from before the wrong clock loses just the ten real minutes: 120 - 10 = 110. One
    /// given under the wrong clock keeps all 120, and even the five minutes between the second and
    /// third start are not taken off.
    /// </summary>
    [Theory]
    [InlineData(1.5, false, 110)]       // given before: looking at tomorrow, or at the next hours, takes nothing away
    [InlineData(24, false, 110)]
    [InlineData(9600, false, 110)]
    [InlineData(-1.5, false, 110)]      // nor does another time zone or an empty battery
    [InlineData(-50000, false, 110)]
    [InlineData(1.5, true, 120)]        // given while the clock was wrong: nobody knows how long the game was closed since
    [InlineData(9600, true, 120)]
    [InlineData(-1.5, true, 120)]
    [InlineData(-50000, true, 120)]
    public void Endless_lives_last_as_long_as_they_were_given_for(double hoursAhead, bool isGivenThen, int minutesLeft)
    {
        StartAt(noon);
        if (!isGivenThen) Heart.AddInifiniteTime(TimeSpan.FromHours(2));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddHours(hoursAhead));
        if (isGivenThen) Heart.AddInifiniteTime(TimeSpan.FromHours(2));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddHours(hoursAhead).AddMinutes(5));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddMinutes(10));
        Assert.Equal(minutesLeft, Heart.GetInfiniteRemainTime() / 60f, tolerance: 0.1f);
    }

    [Fact]
    public void A_present_adds_to_what_was_paid_for_while_the_clock_is_ahead()
    {
        StartAt(noon);
        Heart.AddInifiniteTime(TimeSpan.FromHours(3));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddDays(7));
        Heart.AddInifiniteTime(TimeSpan.FromMinutes(30));
        // On this clock the three hours ran out days ago, so only the present counts.
        Assert.Equal(30 * 60, Heart.GetInfiniteRemainTime());
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon);
        // Back at noon nothing of the three hours has been used, and the present comes on top: 180
        // + 30 = 210 minutes.
        Assert.Equal(210 * 60, Heart.GetInfiniteRemainTime());
    }

    [Fact]
    public void What_was_played_with_a_clock_that_is_behind_is_used_up()
    {
        StartAt(noon);
        Heart.AddInifiniteTime(TimeSpan.FromHours(2));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddDays(-2));
        // These 90 minutes pass within one start, so they count as played. They leave 120 - 90 =
        // 30, and the jump of two days back and forth takes nothing more.
        Time.Skip(TimeSpan.FromMinutes(90));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon);
        Assert.Equal(30 * 60, Heart.GetInfiniteRemainTime());
    }

    /// <summary>
    /// A life takes 30 minutes to charge: 20 minutes after noon none has come and 10 minutes
    /// remain, just as if the start with the wrong clock had not happened.
    /// </summary>
    [Theory]
    [InlineData(-2), InlineData(-50000)]
    public void A_clock_that_was_behind_brings_lives_neither_sooner_nor_later(double hoursAhead)
    {
        StartAt(noon);
        Heart.Use(Heart.MAX_COUNT);
        StartAt(noon.AddHours(hoursAhead));
        StartAt(noon.AddMinutes(20));
        Assert.Equal((0, 10 * 60), (Heart.CurrentState.Count, Heart.GetChargeRemainTime()));
    }

    [Fact]
    public void Endless_lives_do_not_grow_by_setting_the_clock_back_again_and_again()
    {
        StartAt(noon);
        Heart.AddInifiniteTime(TimeSpan.FromHours(2));
        for (var step = 1; step <= 20; step++)
        {
            // Each start lies 30 minutes before the last one, ten hours in the end. If every step
            // added its half hour, the third would already give 3.5 hours and break the upper
            // limit of 3.
            StartAt(noon.AddMinutes(-30 * step));
            StorageModule.SaveNow<BasicStorage>();
            Assert.InRange(Heart.GetInfiniteRemainTime(), 2 * 3600 - 60, 3 * 3600);
        }
    }

    [Theory]
    [InlineData(-10)]
    [InlineData(180)]
    public void Endless_lives_that_ran_out_do_not_come_back_with_a_later_present(int minutesWrong)
    {
        for (var day = 0; day < 20; day++)
        {
            StartAt(noon.AddDays(day));
            Heart.AddInifiniteTime(TimeSpan.FromHours(1));
            // Ten minutes of each hour are played; the other fifty run out before the start on the
            // next day.
            Time.Skip(TimeSpan.FromMinutes(10));
            StorageModule.SaveNow<BasicStorage>();
        }
        // Max and Min order the two starts so that the clock goes back in both cases: 180 gives
        // +180 and then 0, -10 gives 0 and then -10.
        StartAt(noon.AddDays(20).AddMinutes(Math.Max(minutesWrong, 0)));
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddDays(20).AddMinutes(Math.Min(minutesWrong, 0)));
        Assert.False(Heart.IsInfinite());
        Heart.AddInifiniteTime(TimeSpan.FromMinutes(30));
        // Anything left over from the twenty earlier gifts would show up here as more than 30
        // minutes.
        Assert.Equal(30, Heart.GetInfiniteRemainTime() / 60);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(400)]
    public void Times_of_both_saves_move_back_with_the_clock(int daysAhead)
    {
        StartAt(noon);
        BasicStorage.PiggyBankExpireTime = TimeModule.Now().AddDays(6);
        StorageModule.SaveNow<BasicStorage>();
        StartAt(noon.AddDays(daysAhead));
        BasicStorage.LastSpecialOfferTime = TimeModule.Now();
        BasicStorage.NextPiggyBankTime = TimeModule.Now().AddDays(2);
        // DateTime.MaxValue and the plain time span below are no points on the wrong clock, so
        // they must come through the correction unchanged.
        BasicStorage.RepeatStageEndTime = DateTime.MaxValue;
        StashStorage.SetDateTime("event", TimeModule.UtcNow().AddDays(10));
        StashStorage.SetTimeSpan("span", TimeSpan.FromDays(500));
        new StashTimes("gift").Add(TimeModule.UtcNow());
        StorageModule.SaveNow<BasicStorage>();

        // The second login must not move the dates again.
        foreach (var _ in Enumerable.Range(0, 2)) StartAt(noon.AddHours(1));
        var now = TimeModule.Now();
        // Days from now: the expiry was set at noon under the right clock and has lost the hour
        // since, while the other three were set under the wrong clock and keep their distance to
        // it. The tolerance of 0.001 days is about 86 seconds.
        Assert.Equal([6 - 1 / 24.0, 0, 2, 10], new[]
        {
            BasicStorage.PiggyBankExpireTime - now, BasicStorage.LastSpecialOfferTime - now, BasicStorage.NextPiggyBankTime - now,
            StashStorage.GetDateTime("event", default) - TimeModule.UtcNow(),
        }.Select(span => span.TotalDays), (expected, actual) => Math.Abs(expected - actual) < 0.001);
        Assert.Equal((DateTime.MaxValue, 500), (BasicStorage.RepeatStageEndTime, StashStorage.GetTimeSpan("span", default).Days));
        Assert.Equal(default, new StashTimes("gift").LastAt(TimeModule.UtcNow(), TimeSpan.FromHours(8)));
    }

    [Fact]
    public void Times_hold_again_once_a_clock_that_was_behind_is_right()
    {
        StartAt(noon);
        BasicStorage.LastSpecialOfferTime = TimeModule.Now();
        BasicStorage.PiggyBankExpireTime = TimeModule.Now().AddDays(6);
        StorageModule.SaveNow<BasicStorage>();
        // The clock falls 4.8 hours and then 2000 days behind, and comes nearer again in two
        // steps. Each round saves, so the next correction starts from dates that were already
        // moved.
        foreach (var days in (double[])[-0.2, -2000, -30, -7])
        {
            StartAt(noon.AddDays(days));
            Assert.Equal(6, (BasicStorage.PiggyBankExpireTime - TimeModule.Now()).TotalDays, 0.5);
            Assert.Equal(0, (BasicStorage.LastSpecialOfferTime - TimeModule.Now()).TotalDays, 0.5);
            StorageModule.SaveNow<BasicStorage>();
        }
        StartAt(noon.AddMinutes(10));
        // With the right clock the dates must hold to the minute, not just to half a day: ten
        // minutes ago, and 8640 - 10 = 8630 minutes ahead.
        Assert.Equal((-10, 6 * 24 * 60 - 10), (Minutes(BasicStorage.LastSpecialOfferTime), Minutes(BasicStorage.PiggyBankExpireTime)));

        static int Minutes(DateTime time) => (int)Math.Round((time - TimeModule.Now()).TotalMinutes);
    }

    [Fact]
    public void A_past_time_holds_again_after_a_clock_that_was_first_ahead_and_then_behind()
    {
        StartAt(noon);
        BasicStorage.LastSpecialOfferTime = TimeModule.Now();
        StorageModule.SaveNow<BasicStorage>();
        // The last start is one hour after noon, so the offer must be one hour old, whatever the
        // three wrong dates before it did.
        foreach (var hours in (double[])[50, -5000, -10, 1]) StartAt(noon.AddHours(hours));
        Assert.Equal(1, (TimeModule.Now() - BasicStorage.LastSpecialOfferTime).TotalHours, tolerance: 0.01);
    }

    /// <summary>
    /// The starts go on to 280 or 686 hours after noon. Each half hour runs out before the next
    /// start, so only the last one is left.
    /// </summary>
    [Theory]
    [InlineData(20)]
    [InlineData(49)]
    public void A_clock_that_goes_on_after_one_start_ahead_is_believed_again(int hoursBetween)
    {
        StartAt(noon.AddDays(4000));
        BasicStorage.NextPiggyBankTime = TimeModule.Now().AddDays(2);
        StorageModule.SaveNow<BasicStorage>();
        for (var start = 0; start < 15; start++)
        {
            StartAt(noon.AddHours(hoursBetween * start));
            Heart.AddInifiniteTime(TimeSpan.FromMinutes(30));
            StorageModule.SaveNow<BasicStorage>();
        }
        Assert.Equal(30 * 60, Heart.GetInfiniteRemainTime());
        // The date was set to 4002 days after noon, so it can only have passed if it was moved
        // back with the clock.
        Assert.True(BasicStorage.NextPiggyBankTime < TimeModule.Now());
    }

    /// <summary>Sets the date and logs in for the first time, which tells the game the machine's date.</summary>
    static void StartAt(DateTime utc)
    {
        // The date has to be in place before the dispatch, which makes the game read it.
        Time.UtcNow = utc;
        GameSystem.FindModule<TimeModule>()!.IsInitialized = false;
        new Scouter.BatchModeStarted().Dispatch();
    }
}
