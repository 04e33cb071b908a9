using Varnok.Model;

namespace Varnok.Tests;

/// <summary>Tests data that was saved while the device's clock was ahead, after the clock has been put right.</summary>
public sealed class SavedClockTests : RunningShell
{
    static readonly DateTime noon = new(2026, 6, 10, 12, 0, 0, DateTimeKind.Utc);

    public SavedClockTests() : base(("Scenes/Shell", "<Scene/>"))
    {
        Register<StorageModule<BasicStorage>>();
        Register<StorageModule<StashStorage>>();
        Register<TimeModule>();
        Register<Heart>();
    }

    [Theory]
    [InlineData(1.5, false, 110)]       // given before: looking at tomorrow, or at the next hours, takes nothing away
    [InlineData(24, false, 110)]
    [InlineData(9600, false, 110)]
    [InlineData(1.5, true, 115)]        // given while the clock was ahead: they don't last until then
    [InlineData(24, true, 115)]
    [InlineData(9600, true, 115)]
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
    public void Endless_lives_do_not_grow_by_setting_the_clock_back_again_and_again()
    {
        StartAt(noon);
        Heart.AddInifiniteTime(TimeSpan.FromHours(2));
        for (var step = 1; step <= 20; step++)
        {
            StartAt(noon.AddMinutes(-30 * step));
            StorageModule.SaveNow<BasicStorage>();
            Assert.InRange(Heart.GetInfiniteRemainTime(), 2 * 3600 - 60, 3 * 3600);
        }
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
        BasicStorage.RepeatStageEndTime = DateTime.MaxValue;
        StashStorage.SetDateTime("event", TimeModule.UtcNow().AddDays(10));
        StashStorage.SetTimeSpan("span", TimeSpan.FromDays(500));
        new StashTimes("gift").Add(TimeModule.UtcNow());
        StorageModule.SaveNow<BasicStorage>();

        // The second login must not move the dates again.
        foreach (var _ in Enumerable.Range(0, 2)) StartAt(noon.AddHours(1));
        var now = TimeModule.Now();
        Assert.Equal([6 - 1 / 24.0, 0, 2, 10], new[]
        {
            BasicStorage.PiggyBankExpireTime - now, BasicStorage.LastSpecialOfferTime - now, BasicStorage.NextPiggyBankTime - now,
            StashStorage.GetDateTime("event", default) - TimeModule.UtcNow(),
        }.Select(span => span.TotalDays), (expected, actual) => Math.Abs(expected - actual) < 0.001);
        Assert.Equal((DateTime.MaxValue, 500), (BasicStorage.RepeatStageEndTime, StashStorage.GetTimeSpan("span", default).Days));
        Assert.Equal(default, new StashTimes("gift").LastAt(TimeModule.UtcNow(), TimeSpan.FromHours(8)));
    }

    /// <summary>Sets the date and logs in for the first time, which tells the game the machine's date.</summary>
    static void StartAt(DateTime utc)
    {
        Time.UtcNow = utc;
        GameSystem.FindModule<TimeModule>()!.IsInitialized = false;
        new Scouter.BatchModeStarted().Dispatch();
    }
}
