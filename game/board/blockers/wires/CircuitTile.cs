namespace Varnok;

/// <summary>A piece at an end of the wires: battery, bulb or iron. It can't be moved or destroyed.</summary>
public abstract class CircuitTile : Tile, IPoolableEntity
{
    public bool Setup()
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.A);
        SetMoveType(MoveType.A);
        isInvincible = true;
        (View as MultiSpriteTileView)?.ApplyNormal();
        return EndSetupUnplaced();
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile.GetType() == GetType();
}
