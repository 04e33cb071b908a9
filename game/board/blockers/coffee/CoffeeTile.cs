/*
 * Sets up a pooled piece for each cell of type Coffee and gives its destruction a sound and a
 * splash, while the visible stain is drawn from what CoffeeChecker reports.
 */
namespace Varnok;

/// <summary>The coffee in one cell. The piece itself is invisible; <see cref="CoffeeDrawer"/> draws one stain for all.</summary>
public class CoffeeTile : Tile, IPoolableEntity
{
    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup()
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.E);
        SetMoveType(MoveType.A);
        SetTapSound("CoffeeTap");
        SetDestroySound("CoffeeDestroy");
        FixedDestoryAnimation = DestroyAnimation.Manual;
        View.SetSprite("0alpha");
        return EndSetupUnplaced();
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is CoffeeTile;

    /// <summary>
    /// The piece has no visible sprite to break, so this splash marks the hit; CoffeeDrawer waits
    /// 0.3 seconds before new coffee fades in.
    /// </summary>
    protected override void OnDestroyedBegin() =>
        FXPlayer.PlayOneShot("FX/Template/Fx_coffee_hit_01", Coordinates.CellToWorld(Cell), time: 1, angle: 0, scale: 1.2f, "2DRoot");

    [Makes(CellType.Coffee)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<CoffeeTile>.SpawnSetup()!;
}
