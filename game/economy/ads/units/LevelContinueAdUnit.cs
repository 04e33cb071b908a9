namespace Varnok;

/// <summary>Offers more moves when none are left in a stage.</summary>
public class LevelContinueAdUnit : CountLimitAdUnit
{
    public override AdKind Kind => AdKind.LevelContinue;

    protected override string UnitId => AppKey.LEVEL_CONTINUE_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_CONTINUE", "CONTINUE");

    public override bool IsActive() => Level.IsCleared(25);
}
