namespace Varnok;

/// <summary>More moves when they have run out.</summary>
public class LevelContinueAdUnit : CountLimitAdUnit
{
    public override AdKind Kind => AdKind.LevelContinue;

    protected override string UnitId => AppKey.LEVEL_CONTINUE_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_CONTINUE", "CONTINUE");

    public override bool IsActive() => Level.IsCleared(25);
}
