namespace Varnok;

/// <summary>The base of both kinds of balloons: they never move, and any hit on or beside them takes a ribbon until they pop.</summary>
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
