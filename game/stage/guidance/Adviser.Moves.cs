namespace Varnok;

/// <summary>
/// The map of all moves. After each change only the cells around it are looked at again; before it says that there is no move, it
/// looks at all.
/// </summary>
public partial class Adviser
{
    /// <summary>How far a change reaches: one step of a swap and two pieces of the line that it makes.</summary>
    const int REACH = 3;

    static readonly PointI[] offsets =
    [
        .. from x in Enumerable.Range(-REACH, 2 * REACH + 1)
           from y in Enumerable.Range(-REACH, 2 * REACH + 1)
           where Math.Abs(x) + Math.Abs(y) <= REACH
           select new PointI(x, y)
    ];

    readonly Stack<AdviseInfo> pool = [];
    readonly HashSet<PointI> dirtyCells = [];
    readonly Dictionary<PointI, AdviseInfo> moves = [];

    /// <summary>Cells whose piece can move or go off; a live view.</summary>
    public IReadOnlyCollection<PointI> GetMatchableCells() => moves.Keys;

    /// <summary>All moves that the map knows; without a direction a bomb that can be set off.</summary>
    public IEnumerable<(PointI Cell, PointI Dir)> GetMoves()
    {
        foreach (var (cell, info) in moves)
            if (info.IsBomb) yield return (cell, PointI.Zero);
            else
                foreach (var (dir, resultOf) in swaps)
                    if (resultOf(info).Success)
                        yield return (cell, dir);
    }

    /// <summary>Looks at what has changed; true when the board offers a move.</summary>
    public bool UdpateAdviseInfo()
    {
        Refresh();
        if (moves.Count == 0)
        {
            MarkAll();
            Refresh();
        }
        adviseInfoUpdatedMsg.Dispatch();
        return moves.Count > 0;
    }

    /// <summary>For tests: a cell whose moves are others than a look at the whole board finds, or none.</summary>
    public PointI? FindStaleCell()
    {
        Refresh();
        var known = GetMoves().ToHashSet();
        MarkAll();
        Refresh();
        known.SymmetricExceptWith(GetMoves());
        return known.Count > 0 ? known.First().Cell : null;
    }

    /// <summary>Cells that had a move are looked at again, too.</summary>
    void Refresh()
    {
        dirtyCells.UnionWith(moves.Keys);
        ClearMoves();
        foreach (var cell in dirtyCells) UpdateCell(cell);
        dirtyCells.Clear();
    }

    void ClearMoves()
    {
        foreach (var info in moves.Values) pool.Push(info);
        moves.Clear();
    }

    void MarkAll()
    {
        dirtyCells.Clear();
        dirtyCells.UnionWith(grid.ActiveCells);
    }

    void UpdateCell(PointI cell)
    {
        if (grid.GetTile(cell) is not { } tile || !tile.IsSwapable()) return;
        var info = pool.TryPop(out var pooled) ? pooled : new();
        info.IsBomb = tile is BombTile { BombType: not BombType.Cube };
        if (!info.IsBomb) (info.Top, info.Right, info.Bottom, info.Left) = (Test(tile, cell.NextTop), Test(tile, cell.NextRight), Test(tile, cell.NextBottom), Test(tile, cell.NextLeft));
        if (info.HasMove) moves.Add(cell, info);
        else pool.Push(info);
    }

    /// <summary>What the piece would match in the other cell. A cube goes with any piece that has a colour or is a bomb.</summary>
    MatchTestResult Test(Tile tile, PointI to)
    {
        if (!grid.IsActive(to) || stageData.IsBlocked(to)) return default;
        var other = grid.GetTile(to);
        if (other?.IsSwapable() == false) return default;
        if (tile is BombTile) return other is ColorTile or BombTile ? new() { Origin = to, Success = true, IsBombTile = true } : default;
        var cell = tile.Cell;
        grid.Swap(cell, to);
        var result = tester.MatchTest(to, false);
        grid.Swap(cell, to);
        return result;
    }

    void MarkAround(PointI cell)
    {
        foreach (var offset in offsets)
            if (grid.IsActive(cell + offset))
                dirtyCells.Add(cell + offset);
    }

    [Handler] void Handler(Grid.Occupied msg) => MarkAround(msg.Cell);
    [Handler] void Handler(Grid.Unoccupied msg) => MarkAround(msg.Cell);

    // What moves or is held has no moves; the map may have been drawn just then.
    [Handler] void Handler(Tile.Idled msg) => MarkAround(msg.Cell);

    [Handler]
    void Handler(Grid.Unlocked msg)
    {
        foreach (var cell in msg.Cells) MarkAround(cell);
    }

    [Handler] void Handler(Judge.Shuffled msg) => MarkAll();

    [Handler]
    void Handler(Muffler.Destroyed msg)
    {
        MarkAround(msg.Cell);
        UdpateAdviseInfo();
    }

    [Handler]
    void Handler(Grid.ActiveAreaChanged msg)
    {
        if (IsActive) StopAdvise();
        MarkAll();
    }
}
