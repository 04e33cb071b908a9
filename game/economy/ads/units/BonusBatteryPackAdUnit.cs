namespace Varnok;

/// <summary>Offers a battery pack to players who don't have the full number.</summary>
public class BonusBatteryPackAdUnit : AdUnit
{
    public override AdKind Kind => AdKind.BonusBatteryPack;
    public override AdReward Reward { get; } = new(AdRewardKind.BatteryPack, amount: 1);

    protected override string UnitId => AppKey.BONUS_BATTERY_PACK_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_BATTERY", "BATTERY");

    public override bool IsActive() => BatteryPack.CurrentCount < BatteryPack.MAX_COUNT;
}
