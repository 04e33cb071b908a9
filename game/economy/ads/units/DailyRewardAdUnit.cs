/*
 * Leaves IsAvailable true and Reward null, so this placement sets no watch limit and AdModule
 * itself pays nothing.
 */
namespace Varnok;

/// <summary>Doubles the daily gift.</summary>
public class DailyRewardAdUnit : AdUnit
{
    public override AdKind Kind => AdKind.DailyReward;

    protected override string UnitId => AppKey.DAILY_REWARD_AD_UNIT_ID;
    protected override TrackingNames Tracking => new(Event: null, "DAILYREWARD");

    public override bool IsActive() => Level.IsCleared(DailyReward.UNLOCK_LEVEL);
}
