namespace Varnok;

/// <summary>The ordinary coloured piece: players swap it and match it in lines, and new ones fall in from above.</summary>
public class ColorTile : Tile, IPoolableEntity<TileColor>
{
    const float SCALE = 0.95f;

    // Indexed by TileColor.
    static readonly Color[] sparkColors = [new Color32(255, 106, 98), new Color32(155, 224, 78), new Color32(255, 220, 74), new Color32(106, 178, 255), new Color32(111, 237, 230), new Color32(255, 134, 234)];

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public TileColor TileColor { get; private set; }

    protected override Color SparkColor => sparkColors[(int)TileColor];

    public bool Setup(TileColor tileColor)
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.C);
        SetTapSound("ElementTap");
        TileColor = tileColor;
        View.SetSprite(tileColor);
        View.SetSortingOrder(StageSortingOrder.Tile);
        var isSetUp = EndSetupUnplaced();
        Animator.OverrideScale = SCALE;
        return isSetUp;
    }

    /// <summary>Whether the tile is a piece or a gift box of this colour.</summary>
    public static bool HasColor(Tile tile, TileColor color) => (tile as ColorTile)?.TileColor == color || (tile as GiftBoxTile)?.TileColor == color;

    /// <summary>Whether the tile has this colour, or is an overlay that visibly holds a piece or gift box of it.</summary>
    public static bool ShowsColor(Tile tile, TileColor color) =>
        HasColor(tile, color) || tile is ContainableOverlayTile overlay && overlay.ContainsColorTile(color);

    public override bool IsMatchable(Tile tile) => CurrentState != State.Drop && ShowsColor(tile, TileColor);
    public override bool IsSameKindOfTarget(Tile tile) => HasColor(tile, TileColor);

    public override bool IsCollectingTile() => CollectableObjective.IsAnyCollecting(this);

    protected override void OnDropEnd() => SoundModule.PlaySound("ElementFall");
}
