namespace Varnok;

/// <summary>Offers a bonus for the board before a stage.</summary>
public class BonusMoveAdUnit : AdUnit
{
    public override AdKind Kind => AdKind.BonusMove;

    protected override string UnitId => AppKey.BONUS_MOVE_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_MOVEBONUS", "MOVE");

    public override bool IsActive() => Level.IsCleared(29);
}
