namespace Varnok;

/// <summary>Bursts at its last hit, and dyes all that the blast clears.</summary>
public class DyeBottleTile : LevelTile, IPoolableEntity<int>, IBombSpawnable
{
    [TemplatePool("Tile/DyeBottleTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(int level)
    {
        BeginSetup();
        OnSetup();
        Cell = Coordinates.INVALID_CELL;
        SetHitCase(HitType.D);
        SetMoveType(MoveType.A);
        SetTapTremble(true);
        SetTapSound("DyeBottleTap");
        SetDestroySound("DyeBottleDestroy");
        SetHitSound("DyeBottleDestroy");
        Level = level;
        View.SetSortingOrder(StageSortingOrder.Tile);
        Animator = EntityPool<TileAnimator>.SpawnSetup<Tile>(this)!;
        Fsm.Setup(this, State.Unplaced);
        return EndSetup();
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is DyeBottleTile;

    protected override void OnDestroyedEnd() => Bomb<DyeBottleBomb>.Spawn(this, Cell);

    [Makes(CellType.DyeBottle)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<DyeBottleTile>.SpawnSetup(stageData.GetLevel(cell))!;
}
