namespace Varnok;

/// <summary>
/// A tray with three puddings under a cloth. Three hits draw it back, and the fourth puts the puddings onto the board. Every hit counts, even
/// several at one moment.
/// </summary>
public abstract class PuddingBundleTile : ExtendedLevelTile, IPoolableEntity<int>, IBombSpawnable
{
    public const int PUDDING_COUNT = 3;

    protected const int FULL_LEVEL = 4;

    protected PuddingBundleTile(PointI size) => Size = size;

    public bool Setup(int level) => SetupWithLevel(level);

    public PointI GetCenterPosition() => Cell + new PointI((Size.x - 1) / 2, (Size.y - 1) / 2);

    public override bool IsSameKindOfTarget(Tile tile) => tile is PuddingBundleTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.D);
        SetTapAndHit("ButtonboxTap", "ButtonboxDestroy");
        isPullable = false;
        FadeDelay = 0.5f;
        FixedDestoryAnimation = DestroyAnimation.Breakout;
    }

    protected override bool UseInvisibleTime() => false;

    /// <summary>Shows the sprite for the level. The first sprite is the tray at its end, so the others follow one later.</summary>
    protected override void UpdateLevelSprite() => ShowLevel(Level + 1);

    protected override void OnDestroyedBegin() => Bomb<PuddingBundleBomb>.Spawn(this, GetCenterPosition(), GetAllPositions());
}

public class PuddingBundleHorizontalTile() : PuddingBundleTile(new(3, 1))
{
    [TemplatePool("Tile/PuddingBundleHTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    [Makes(CellType.PuddingBundleHorizontal)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<PuddingBundleHorizontalTile>.SpawnSetup(FULL_LEVEL)!;
}

public class PuddingBundleVerticalTile() : PuddingBundleTile(new(1, 3))
{
    [TemplatePool("Tile/PuddingBundleVTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    [Makes(CellType.PuddingBundleVertical)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<PuddingBundleVerticalTile>.SpawnSetup(FULL_LEVEL)!;
}
