namespace Varnok;

/// <summary>
/// A basket with eight balls of yarn that covers two by two cells. A coloured piece destroyed beside it removes a ball of its colour, a
/// bomb removes any ball.
/// </summary>
public class YarnBasketTile : ExtendedMultiHitTile, IPoolableEntity
{
    public const int YARN_COUNT = 8;

    /// <summary>The position of each ball, from the middle of the basket in world units.</summary>
    public static readonly Vector2[] YARN_FLY_OFFSET =
    [
        new(0.07f, 0.8f), new(-0.613f, 0.639f), new(0.613f, 0.639f), new(-0.046f, 0.371f),
        new(-0.738f, 0.084f), new(0.669f, 0.084f), new(-0.37f, -0.2f), new(0.3f, -0.2f)
    ];

    readonly List<TileColor> slotColors = [];

    [Injection] readonly StageData stageData = null!;

    [TemplatePool("Tile/YarnBasket", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public static Sprite? GetYarnSprite(TileColor color) => Resources.Load<Sprite>($"Tile/Yarn_{color}");

    public bool Setup()
    {
        BeginSetup();
        OnSetup();
        Size = new(2, 2);
        SetHitCase(HitType.D);
        SetTapTremble(true);
        SetTapSound("ButtonboxTap");
        SetDestroySound("ButtonboxDestroy");
        SetHitSound("ButtonboxDestroy");
        FadeDelay = 0.5f;
        SetupSlots();
        return EndSetupUnplaced();
    }

    public int GetRemainYarn() => GetRemainSlots();
    public TileColor GetIndexColor(int index) => slotColors.ElementAtOrDefault(index);

    /// <summary>Returns the first slot that still holds a ball of the colour; -1 when there is none.</summary>
    public int GetFirstColorIndex(TileColor tileColor)
    {
        for (var slot = 0; slot < slotColors.Count; slot++)
            if (slotColors[slot] == tileColor && IsSlotStanding(slot))
                return slot;
        return -1;
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is YarnBasketTile;

    protected override bool UseInvisibleTime() => false;

    protected override PointI GetDestroyableBySideTile(Tile tile, PointI dCell, DestroyType dType, EntityBase? e) =>
        tile is ColorTile color && GetFirstColorIndex(color.TileColor) >= 0
            ? base.GetDestroyableBySideTile(tile, dCell, dType, e)
            : Coordinates.INVALID_CELL;

    protected override void TakeSideHit(Tile dTile, PointI cell, EntityBase destroyedBy) =>
        Destroy(destroyedBy, GetFirstColorIndex(((ColorTile)dTile).TileColor));

    protected override void OnSlotDestroyed(int slotIndex) => BallOf(slotIndex).Node.SetActive(false);

    /// <summary>Fills the basket with random colours, of which none gets more than its equal share, rounded up.</summary>
    void SetupSlots()
    {
        List<TileColor> candidates = [.. stageData.UsableColors];
        var most = (YARN_COUNT + candidates.Count - 1) / candidates.Count;
        slotColors.Clear();
        for (var slot = 0; slot < YARN_COUNT; slot++)
        {
            var color = candidates[EngineRandom.Range(0, candidates.Count)];
            slotColors.Add(color);
            if (slotColors.Count(other => other == color) == most) candidates.Remove(color);
            BallOf(slot).Sprite = GetYarnSprite(color);
            BallOf(slot).Node.SetActive(true);
        }
        FillSlots(YARN_COUNT);
    }

    /// <summary>Returns the sprite of a ball; the template lists the balls first, before the two halves of the basket.</summary>
    SpriteRenderer BallOf(int slot) => ((MultiSpriteTileView)View).RendererList[slot];

    [Makes(CellType.YarnBasket)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<YarnBasketTile>.SpawnSetup()!;
}
