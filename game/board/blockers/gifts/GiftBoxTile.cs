/*
 * Makes a piece that matches by its TileColor without being a ColorTile. GiftBox summons it, and
 * takes the sprite from its View when its destruction begins, to fly it off. Deployment, a stable
 * stage and changes of the active area lead to CheckFx, which has the sparkle checked against the
 * grid and the mufflers.
 */
namespace Varnok;

/// <summary>A gift box on the board, which falls, is swapped and matches like a piece of its colour.</summary>
public class GiftBoxTile : Tile, IPoolableEntity<TileColor>
{
    readonly IdleSparkle sparkle = new();

    [Injection] readonly Muffler muffler = null!;

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public TileColor TileColor { get; private set; }

    public bool Setup(TileColor tileColor)
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.C);
        SetTapTremble(true);
        SetTapSound("BoxTap");
        SetDestroySound("BoxDestroy");
        TileColor = tileColor;
        View.SetSprite($"Tile/GiftBox_{tileColor}");
        View.SetSortingOrder(StageSortingOrder.Tile);
        FixedDestoryAnimation = DestroyAnimation.Manual;
        return EndSetupUnplaced();
    }

    /// <summary>
    /// A falling box matches nothing, whatever its colour; as a target it counts with its colour
    /// even then.
    /// </summary>
    public override bool IsMatchable(Tile tile) => CurrentState != State.Drop && ColorTile.ShowsColor(tile, TileColor);
    public override bool IsSameKindOfTarget(Tile tile) => ColorTile.HasColor(tile, TileColor);

    protected override void OnDropEnd() => SoundModule.PlaySound("ElementFall");

    protected override void OnCleanup()
    {
        base.OnCleanup();
        // The piece is pooled, so its sparkle must not run on into the next use.
        sparkle.Stop();
    }

    void CheckFx() => sparkle.Check(this, Grid, muffler);

    /// <summary>
    /// GiftBox turns its colour into one of these types, and ToTileColor turns it back; a further
    /// colour would need its type here too.
    /// </summary>
    [Makes(SummonType.GiftBoxRed), Makes(SummonType.GiftBoxGreen), Makes(SummonType.GiftBoxYellow)]
    [Makes(SummonType.GiftBoxBlue), Makes(SummonType.GiftBoxCyan), Makes(SummonType.GiftBoxMagenta)]
    static Tile Summon(SummonElement element) => EntityPool<GiftBoxTile>.SpawnSetup(element.Type.ToTileColor())!;

    [Handler(Filter.This)] void Handler(Deployed msg) => CheckFx();
    [Handler] void Handler(Stage.Stabled msg) => CheckFx();
    [Handler] void Handler(Grid.ActiveAreaChanged msg) => CheckFx();
}
