namespace Varnok;

/// <summary>An ice cream. Nothing destroys it; the player has to lead it to a vent, where it leaves the board.</summary>
public class IcecreamTile : Tile, IPoolableEntity
{
    const int LONGEST_PATH = 29;

    [Injection] readonly StageData stageData = null!;

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup()
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.A);
        SetMoveType(MoveType.C);
        isInvincible = true;
        SetTapTremble(true);
        SetTapSound("IcecreamTap");
        View.SetSprite("Tile/icecream");
        View.SetSortingOrder(StageSortingOrder.Tile);
        return EndSetupUnplaced();
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is IcecreamTile;

    /// <summary>Removes the ice cream if it rests on a vent. While the cell is locked it stays, and tries again when that ends.</summary>
    public bool CheckOnVent()
    {
        if (!IsKindOfIdleState() || !IsActive() || !stageData.VentCells.Contains(Cell) || Grid.IsLocked(Cell)) return false;
        SoundModule.PlaySound("IcecreamReach");
        return Exile(this, DestroyAnimation.None);
    }

    /// <summary>Returns the number of steps in a straight fall from the cell to a vent; 0 when the fall leads to none.</summary>
    public int GetPathCountToVent(PointI cell)
    {
        for (var steps = 1; steps <= LONGEST_PATH; steps++)
        {
            cell += Gravity.GetGravityDir(cell);
            if (stageData.IsBlocked(cell) || !Grid.IsInsideActiveArea(cell)) return 0;
            if (stageData.VentCells.Contains(cell)) return steps;
        }
        return 0;
    }

    protected override void OnDropEnd()
    {
        if (!CheckOnVent()) SoundModule.PlaySound("IcecreamFall");
    }

    protected override void OnSwapped() => CheckOnVent();

    [Handler] void Handler(Grid.ActiveAreaChanged msg) => CheckOnVent();

    [Handler]
    void Handler(Grid.Unlocked msg)
    {
        if (msg.Cells.Contains(Cell)) CheckOnVent();
    }

    [Makes(CellType.Icecream)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<IcecreamTile>.SpawnSetup()!;
}
