namespace Varnok;

/// <summary>A box with eight buttons that covers two by two cells. Every hit removes a button, even several at the same moment.</summary>
public class ButtonBoxTile : ExtendedLevelTile, IPoolableEntity<int>
{
    public const int BUTTON_COUNT = 8;

    /// <summary>The position of each button, from the middle of the box in world units. The last one goes first.</summary>
    public static readonly Vector2[] BUTTON_FLY_OFFSET =
        [new(0.3f, 0.7f), new(-0.5f, 0.6f), new(0.7f, 0.5f), new(-0.2f, 0.3f), new(-0.5f, 0), new(0.5f, 0), new(-0.4f, -0.4f), new(0.4f, -0.4f)];

    [TemplatePool("Tile/ButtonBoxTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(int level) => SetupWithLevel(level);

    public int GetRemainButton() => Level;

    public override bool IsSameKindOfTarget(Tile tile) => tile is ButtonBoxTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        Size = new(2, 2);
        SetHitCase(HitType.D);
        SetTapAndHit("ButtonboxTap", "ButtonboxDestroy");
        FadeDelay = 0.5f;
    }

    protected override bool UseInvisibleTime() => false;

    /// <summary>Shows the sprite for the buttons that are left; the first sprite is the empty box, so the numbers differ by one.</summary>
    protected override void UpdateLevelSprite() => ShowLevel(Level + 1);

    /// <summary>Shows the empty box, so that one that is destroyed as a whole fades without its buttons.</summary>
    [Handler(Filter.This)] void Handler(DestroyBegined msg) => ShowLevel(1);

    [Makes(CellType.ButtonBox)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<ButtonBoxTile>.SpawnSetup(BUTTON_COUNT)!;
}
