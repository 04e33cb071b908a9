namespace Varnok;

/// <summary>Keeps track of spilt coffee, and lets it spread by one cell after each turn in which none was removed.</summary>
public class CoffeeChecker : ResettableEntity
{
    readonly HashSet<PointI> coffee = [];
    readonly List<PointI> candidates = [];
    readonly List<PointI> matchCells = [];
    readonly CoffeeDrawer coffeeDrawer = new();
    readonly CoffeeCountUpdate coffeeCountUpdate = new();

    [Injection] readonly Grid grid = null!;
    [Injection] readonly MatchTester matchTester = null!;

    bool skipsTurnEnd;

    /// <summary>Sent when coffee was added or removed.</summary>
    public class CoffeeCountUpdate : MessageBase;

    /// <summary>Whether there has been coffee in this stage.</summary>
    public bool IsActive => coffeeDrawer.IsInitialized;
    public int Count => coffee.Count;

    public bool IsCoffee(PointI cell) => coffee.Contains(cell);

    /// <summary>Replaces the piece in a cell with coffee. The first coffee of a stage doesn't spread in the same turn.</summary>
    public void AddCoffee(PointI cell)
    {
        if (!IsActive)
        {
            skipsTurnEnd = true;
            coffeeDrawer.Setup(this);
        }
        Add(cell);
    }

    /// <summary>Counts the coffee that a move would remove: a bomb removes what it hits, a match what lies beside it.</summary>
    public int GetHitCellsCount(IEnumerable<PointI> workCells, IEnumerable<PointI> targetCells, DestroyType dType) =>
        (dType == DestroyType.Bomb ? targetCells : workCells.SelectMany(Coordinates.GetNeighbours)).Distinct().Count(IsCoffee);

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        coffeeDrawer.Cleanup();
        coffee.Clear();
        skipsTurnEnd = false;
    }

    /// <param name="actionPoints">The cells of a move that has already begun; coffee doesn't spread to what it matches.</param>
    void Spread(List<PointI> actionPoints)
    {
        candidates.Clear();
        foreach (var tile in EntitySystem.Enumerable<CoffeeTile>())
            if (tile.IsActive())
                foreach (var side in Coordinates.Sides)
                    TryAddToCandidates(tile.Cell + side);
        foreach (var point in actionPoints)
        {
            candidates.Remove(point);
            // The piece of the move is still on its way, so it is tested as if it were at rest.
            if (matchTester.MatchTest(point, allowNotActive: false, isByPlayerAction: true, ignore: null) is not { Success: true } match) continue;
            matchCells.Clear();
            match.GetTiles(matchCells);
            candidates.RemoveAll(matchCells.Contains);
        }
        if (candidates.Count > 0) Add(candidates[EngineRandom.Range(0, candidates.Count)]);
    }

    void TryAddToCandidates(PointI cell)
    {
        var isIdlePiece = grid.GetTile(cell) is (ColorTile or BombTile { IsUsed: false }) and { CurrentState: Tile.State.Idle };
        if (isIdlePiece && !grid.IsLocked(cell) && !candidates.Contains(cell)) candidates.Add(cell);
    }

    void Add(PointI cell)
    {
        if (IsCoffee(cell)) return;
        grid.Lock(cell, this);
        grid.GetTile(cell)?.Exile(this, Tile.DestroyAnimation.None);
        if (grid.IsEmpty(cell))
        {
            coffee.Add(cell);
            SoundModule.PlaySound("CoffeeAppear");
            FXPlayer.PlayOneShot("FX/Template/Fx_coffee_spread_01", Coordinates.CellToWorld(cell), time: 1, "2DRoot");
            EntityPool<CoffeeTile>.SpawnSetup()!.Deploy(cell);
        }
        grid.Unlock(cell, this);
        coffeeCountUpdate.Dispatch();
    }

    void Remove(Tile.TileMessageBase msg)
    {
        if (msg.Tile is not CoffeeTile || !coffee.Remove(msg.Cell)) return;
        skipsTurnEnd = true;
        coffeeCountUpdate.Dispatch();
    }

    [Handler]
    void Handler(Stage.TileDeployed msg)
    {
        foreach (var tile in EntitySystem.Enumerable<CoffeeTile>()) coffee.Add(tile.Cell);
        if (coffee.Count > 0) coffeeDrawer.Setup(this);
    }

    [Handler]
    void Handler(TurnCounter.TurnEnd msg)
    {
        if (IsActive && !skipsTurnEnd) Spread(msg.TriggerPointList);
        skipsTurnEnd = false;
    }

    [Handler] void Handler(Tile.Destroyed msg) => Remove(msg);
    [Handler] void Handler(Tile.Exiled msg) => Remove(msg);
}
