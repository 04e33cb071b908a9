namespace Varnok;

/// <summary>Coins for a film in the coin shop. It is not registered.</summary>
public class CoinShopAdUnit : CoolTimeAdUnit
{
    public override AdKind Kind => AdKind.CoinShop;
    public override AdReward Reward { get; } = new(AdRewardKind.Coin, amount: 50);
    public override TimeSpan SuccessCoolTime => TimeSpan.FromHours(8);
    public override TimeSpan FailCoolTime => SuccessCoolTime;

    protected override string UnitId => AppKey.COIN_SHOP_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_SHOP COIN", "COINSHOP", CountsCanceled: true);
}
