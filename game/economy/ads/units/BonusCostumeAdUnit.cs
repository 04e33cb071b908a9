namespace Varnok;

/// <summary>Lets the player get a costume for an advert, once in 24 hours.</summary>
public class BonusCostumeAdUnit : CoolTimeAdUnit
{
    public override AdKind Kind => AdKind.BonusCostume;
    public override TimeSpan SuccessCoolTime => TimeSpan.FromHours(24);
    public override TimeSpan FailCoolTime => TimeSpan.Zero;

    protected override string UnitId => AppKey.BONUS_COSTUME_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_CLOTH", "CLOTH", CountsCanceled: true);
}
