namespace Varnok;

/// <summary>The dye under the pieces. A match that touches it dyes all its cells, and bombs carry it over the board.</summary>
public class Dye : FloorGimmick
{
    readonly HashSet<PointI> cells = [];
    readonly HashSet<Bomb> stainedBombs = [];
    readonly DyeDrawer drawer = new();
    readonly Spread spreadMsg = new();

    bool needsDrawing;

    /// <summary>Sent when a cell has been dyed.</summary>
    public class Spread : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>Asks whether an explosion spreads dye. There is no answer on a board without dye.</summary>
    public class IsStainedBombQuery : QueryBase
    {
        public Bomb Bomb = null!;
        public bool IsStained;
    }

    /// <summary>Sent to let an explosion spread dye from now on.</summary>
    public class Stained : MessageBase
    {
        public Bomb Bomb = null!;
    }

    /// <summary>The number of dyed cells.</summary>
    public int Count => cells.Count;

    public bool IsSpread(PointI cell) => cells.Contains(cell);

    /// <summary>Whether a bomb that hits the piece doesn't dye the cell under it, or not with the first hit.</summary>
    public static bool TakesDyeBadly(Tile? tile) => tile is (OverlayTile or LevelTile or CoffeeTile) and not (PinTile { Level: 1 } or IceTile { Level: 1 });

    /// <summary>Dyes a cell if it belongs to the current scene.</summary>
    public void AddDye(PointI cell)
    {
        if (!Grid.IsInsideActiveArea(cell) || StageData.IsBlocked(cell) || !cells.Add(cell)) return;
        FXPlayer.PlayOneShot("FX/Template/Fx_paint_spread_01", Coordinates.CellToWorld(cell), time: 1, angle: 0, scale: 2.5f, "2DRoot");
        needsDrawing = true;
        spreadMsg.Cell = cell;
        spreadMsg.Dispatch();
    }

    public override void Update()
    {
        if (needsDrawing) drawer.Draw(cells, tween: true);
        needsDrawing = false;
        drawer.Update();
    }

    protected override bool OnSetup()
    {
        cells.UnionWith(StageData.Cells.Where(cell => StageData.GetGimmickInfo(cell, GimmickType.Dye) != null));
        if (cells.Count == 0 && !StageData.ExistCell(CellType.DyeBottle)) return false;
        drawer.Setup();
        drawer.Draw(cells, tween: false);
        return true;
    }

    protected override void OnCleanup()
    {
        drawer.Cleanup();
        cells.Clear();
        stainedBombs.Clear();
        needsDrawing = false;
    }

    protected override bool IsShielding(Tile tile) => tile is MultihitTile || base.IsShielding(tile);

    void Carry(PointI from, PointI to)
    {
        if (IsSpread(from)) AddDye(to);
    }

    [Handler]
    void Handler(Tile.DestroyBegined msg)
    {
        var isDyed = msg.OrderEntity switch
        {
            Match match => cells.Overlaps(match.Cells),
            Bomb bomb => stainedBombs.Contains(bomb) && !IsShielding(msg.Tile),
            _ => false
        };
        if (isDyed) AddDye(msg.Cell);
    }

    [Handler]
    void Handler(Bomb.DestroyCell msg)
    {
        if (stainedBombs.Contains(msg.Bomb) && ReachesFloor(msg)) AddDye(msg.Cell);
    }

    [Handler]
    void Handler(Bomb.SkippedUsingBombTile msg)
    {
        if (stainedBombs.Contains(msg.Bomb)) AddDye(msg.Cell);
    }

    /// <summary>Dyes the cell to which a bomb was swapped from a dyed one.</summary>
    [Handler]
    void Handler(Judge.Swapped msg)
    {
        if (Grid.GetTile(msg.To) is BombTile) Carry(msg.From, msg.To);
        if (Grid.GetTile(msg.From) is BombTile) Carry(msg.To, msg.From);
    }

    [Handler]
    void Handler(Judge.CombineBomb msg)
    {
        Carry(msg.Tile.Cell, msg.Other.Cell);
        Carry(msg.Other.Cell, msg.Tile.Cell);
    }

    [Handler]
    void Handler(Bomb.Spawned msg)
    {
        if (msg.Bomb is DyeBottleBomb || msg.Spawner is Bomb spawner && stainedBombs.Contains(spawner)) stainedBombs.Add(msg.Bomb);
    }

    [Handler]
    void Handler(Bomb.Located msg)
    {
        if (IsSpread(msg.Cell)) stainedBombs.Add(msg.Bomb);
    }

    [Handler] void Handler(Stained msg) => stainedBombs.Add(msg.Bomb);
    [Handler] void Handler(Bomb.Complete msg) => stainedBombs.Remove(msg.Bomb);

    /// <summary>Takes the dye from a butterfly whose target is a piece that it wouldn't dye with its hit.</summary>
    [Handler]
    void Handler(ButterflyBomb.TestSpread msg)
    {
        if (!IsSpread(msg.Target) && IsOpen(msg.Target) && TakesDyeBadly(Grid.GetTile(msg.Target))) stainedBombs.Remove(msg.Bomb);
    }

    [Handler]
    bool Handler(IsStainedBombQuery query)
    {
        query.IsStained = stainedBombs.Contains(query.Bomb);
        return true;
    }
}
