namespace Varnok;

/// <summary>Offers a life to players who don't have the full number.</summary>
public class BonusHeartAdUnit : AdUnit
{
    public override AdKind Kind => AdKind.BonusHeart;
    public override AdReward Reward { get; } = new(AdRewardKind.Heart, amount: 1);

    protected override string UnitId => AppKey.BONUS_HEART_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_HEART", "HEART");

    public override bool IsActive() => Heart.CurrentState is { InfiniteStatus: false, Count: < Heart.MAX_COUNT };
}
