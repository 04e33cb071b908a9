namespace Varnok;

/// <summary>
/// The mufflers of a stage. Each covers a chain of cells, which take no part in the game meanwhile. Every match beside it and every
/// bomb on it removes one cell from its tail.
/// </summary>
public class Muffler : Gimmick
{
    readonly HashSet<PointI> cells = [];
    readonly List<Chain> chains = [];
    readonly Destroyed destroyedMsg = new();
    readonly SetDestroyed setDestroyedMsg = new();

    [Managed] readonly Dictionary<PointI, MufflerView> views = [];
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;

    /// <summary>Sent when a cell is no longer covered.</summary>
    public class Destroyed : MessageBase
    {
        public PointI Cell;
    }

    /// <summary>Sent when a whole muffler is gone, with the cell of its head.</summary>
    public class SetDestroyed : MessageBase
    {
        public PointI Cell;
    }

    public class Initialized : MessageBase;

    /// <summary>Whether the stage had a muffler at its start.</summary>
    public bool IsActive => chains.Count > 0;
    public int InitialCellCount => views.Count;
    public int CurrentCellCount => cells.Count;

    public bool IsMufflerCell(PointI cell) => cells.Contains(cell);
    public bool ExistMuffler(PointI cell) => IsMufflerCell(cell);
    public List<PointI> GetMufflerPointList() => [.. cells];

    /// <summary>Returns the cells of each muffler, head first. A tail that was hit is included until it has disappeared.</summary>
    public IEnumerable<IReadOnlyList<PointI>> GetMufflerSets() => chains.Select(chain => chain.Cells);

    public IReadOnlyList<PointI>? GetContainedMufflerSet(PointI cell) => GetMufflerSets().FirstOrDefault(set => set.Contains(cell));

    /// <summary>Returns one cell of each muffler that a move would hit.</summary>
    public HashSet<PointI> GetHitCells(IEnumerable<PointI> workCells, IEnumerable<PointI> targetCells, DestroyType dType)
    {
        var reached = dType == DestroyType.Bomb ? targetCells : workCells.SelectMany(Coordinates.GetNeighbours);
        return [.. chains.SelectMany(chain => reached.Where(chain.Cells.Contains).Take(1))];
    }

    /// <summary>Whether no muffler is disappearing; the end of one may still win the stage, so the board doesn't rest before.</summary>
    public override bool IsAtRest() => !chains.Exists(static chain => chain.IsLosingTail);

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        cells.Clear();
        chains.Clear();
    }

    void Add(List<PointI> line)
    {
        chains.Add(new([.. line]));
        for (var i = 0; i < line.Count; i++)
        {
            var cell = line[i];
            var from = i > 0 ? line[i - 1] - cell : PointI.Zero;
            var to = i < line.Count - 1 ? line[i + 1] - cell : PointI.Zero;
            views[cell] = EntityPool<MufflerView>.SpawnSetup(cell, from, to)!;
            cells.Add(cell);
            grid.DeactivateCell(cell, this);
        }
    }

    /// <param name="root">The explosion that started the hitter, or the hitter itself; it hits a muffler only once while it runs.</param>
    void Hit(Chain chain, EntityBase hitter, EntityBase root)
    {
        if (chain.Hits.ContainsValue(root) || !chain.Hits.TryAdd(hitter, root) || chain.IsLosingTail) return;
        var tail = chain.Cells[^1];
        chain.IsLosingTail = true;
        views[tail].Destroy();
        grid.ActivateCell(tail, this);
        cells.Remove(tail);
        destroyedMsg.Cell = tail;
        destroyedMsg.Dispatch();
    }

    void Forget(EntityBase hitter)
    {
        foreach (var chain in chains) chain.Hits.Remove(hitter);
    }

    [Handler]
    void Handler(Stage.TileDeployed msg)
    {
        foreach (var muffler in stageData.Mufflers) Add(muffler.Cells);
        new Initialized().Dispatch();
    }

    /// <summary>Hits the mufflers on the cell. This runs late, because wires and dye must still find the cell covered.</summary>
    [Handler(filter: null, HandlerPriority.Late)]
    void Handler(Bomb.DestroyCell msg)
    {
        if (!IsMufflerCell(msg.Cell)) return;
        foreach (var chain in chains)
            if (chain.Cells.Contains(msg.Cell))
                Hit(chain, msg.Bomb, msg.Bomb.Spawner as Bomb ?? msg.Bomb);
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (msg is not ({ DestroyType: DestroyType.Match } or { DestroyType: DestroyType.Bomb, OrderEntity: Bomb { IsColorCube: true }, Tile: ColorTile })) return;
        foreach (var chain in chains)
            if (chain.IsBeside(msg.Cell))
                Hit(chain, msg.OrderEntity, msg.OrderEntity);
    }

    [Handler]
    void Handler(MufflerView.Destroyed msg)
    {
        foreach (var chain in chains)
        {
            if (!chain.Cells.Remove(msg.Cell)) continue;
            chain.IsLosingTail = false;
            if (chain.Cells.Count > 0) views[chain.Cells[^1]].ChangeToTailSprite();
            else
            {
                setDestroyedMsg.Cell = msg.Cell;
                setDestroyedMsg.Dispatch();
            }
        }
    }

    [Handler] void Handler(Bomb.Complete msg) => Forget(msg.Bomb);
    [Handler] void Handler(Match.Complete msg) => Forget(msg.Match);

    /// <summary>Lets the explosion of two round bombs hit a muffler again with its second bang.</summary>
    [Handler]
    void Handler(Bomb.Bursted msg)
    {
        if (msg.Bomb is DoubleRoundBomb) Forget(msg.Bomb);
    }

    sealed class Chain(List<PointI> cells)
    {
        public List<PointI> Cells => cells;

        /// <summary>The matches and explosions that have hit the muffler and haven't ended, each with what its hit counts for.</summary>
        public Dictionary<EntityBase, EntityBase> Hits { get; } = [];

        /// <summary>True while the tail disappears; further hits have no effect meanwhile.</summary>
        public bool IsLosingTail { get; set; }

        public bool IsBeside(PointI other)
        {
            foreach (var cell in cells)
                if (cell.TaxiDistance(other) == 1)
                    return true;
            return false;
        }
    }
}
