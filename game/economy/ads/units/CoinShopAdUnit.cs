namespace Varnok;

/// <summary>Offers coins in the coin shop. <see cref="AdModule"/> doesn't register this placement, so no player sees it.</summary>
public class CoinShopAdUnit : CoolTimeAdUnit
{
    public override AdKind Kind => AdKind.CoinShop;
    public override AdReward Reward { get; } = new(AdRewardKind.Coin, amount: 50);
    public override TimeSpan SuccessCoolTime => TimeSpan.FromHours(8);
    public override TimeSpan FailCoolTime => SuccessCoolTime;

    protected override string UnitId => AppKey.COIN_SHOP_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_SHOP COIN", "COINSHOP", CountsCanceled: true);
}
