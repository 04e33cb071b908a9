/*
 * Keeps the inherited two watches per eight-hour window; canceled adverts use them up but are not
 * reported to tracking.
 */
namespace Varnok;

/// <summary>Doubles the coins of a won stage.</summary>
public class DoubleBonusRewardAdUnit : CountLimitAdUnit
{
    public override AdKind Kind => AdKind.DoubleBonusReward;

    protected override string UnitId => AppKey.DOUBLE_BONUS_REWARD_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_DOUBLE", "DOUBLE");

    public override bool IsActive() => Level.IsCleared(24);
}
