namespace Varnok;

/// <summary>What both balloons share: they hang in their place, lose a ribbon to anything near them, and pop.</summary>
public abstract class BalloonTileBase : LevelTile, IPoolableEntity<int>
{
    const float CHANGE_FX_TIME = 1;
    const float FX_SCALE = 1.2f;

    public bool Setup(int level) => SetupWithLevel(level);

    public override bool IsSameKindOfTarget(Tile tile) => tile.GetType() == GetType();

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.E);
        SetMoveType(MoveType.A);
        SetTapAndHit("BalloonTap", "BalloonDestroy");
        FixedDestoryAnimation = DestroyAnimation.Manual;
    }

    protected void PlayFx([Names(NameKind.Template)] string name) =>
        FXPlayer.PlayOneShot(name, Coordinates.CellToWorld(Cell), CHANGE_FX_TIME, angle: 0, FX_SCALE, "2DRoot");
}
