/*
 * Moves the account forward with AccountLine.Win and the clock, and checks from which point
 * regular events are enabled and season coins are paid.
 */
namespace Tessaly.Tests;

/// <summary>Tests that new players don't see the events for a while.</summary>
public sealed class NewcomerTests : RunningPurse
{
    [Fact]
    public void Regular_events_wait_longer_on_the_accounts_first_day()
    {
        AccountLine.Win(stage: 22);
        Assert.False(EventManagerModule.IsRegularEventsEnable());
        // No further stage is won, so the day that passes is all that changes the answer.
        Time.Skip(TimeSpan.FromDays(1));
        Assert.True(EventManagerModule.IsRegularEventsEnable());
    }

    [Fact]
    public void The_season_shop_pays_nothing_before_its_stage()
    {
        SyncResources.Events.Add(new() { Type = LimitedCostumeMenu.EVENT_TYPE, End = DateTime.MaxValue, IsClockTime = true });
        var schedule = GameSystem.FindModule<EventScheduleModule>()!;
        AccountLine.Win(stage: 12);
        // Each stage is asked for right after winning the one before it.
        Assert.Equal(0, CoinsOf(13));
        AccountLine.Win(stage: 13);
        Assert.Equal(10, CoinsOf(14));

        int CoinsOf(int stage) => schedule.GetStageRewardSeasonCoin(StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, stage)!);
    }
}
