namespace Varnok;

// The part of the adviser that keeps a list of all moves. A change on the board updates only the cells around it.
public partial class Adviser
{
    /// <summary>How many cells away a change can matter: one for the swap, and two for the rest of the line.</summary>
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

    /// <summary>Returns the cells whose piece can be moved or set off. The collection changes with the board.</summary>
    public IReadOnlyCollection<PointI> GetMatchableCells() => moves.Keys;

    /// <summary>Returns all known moves. A bomb that can be set off in its place has the direction zero.</summary>
    public IEnumerable<(PointI Cell, PointI Dir)> GetMoves()
    {
        foreach (var (cell, info) in moves)
            if (info.IsBomb) yield return (cell, PointI.Zero);
            else
                foreach (var (dir, resultOf) in swaps)
                    if (resultOf(info).Success)
                        yield return (cell, dir);
    }

    /// <summary>Updates the moves after changes. Returns whether there are any; checks the whole board before it says no.</summary>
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

    /// <summary>Finds a cell whose known moves are wrong, for tests; null when there is none.</summary>
    public PointI? FindStaleCell()
    {
        Refresh();
        var known = GetMoves().ToHashSet();
        MarkAll();
        Refresh();
        known.SymmetricExceptWith(GetMoves());
        return known.Count > 0 ? known.First().Cell : null;
    }

    /// <summary>Updates the moves of all cells that have changed or had a move before.</summary>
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

    /// <summary>Returns what the piece would match in the other cell. A cube can be swapped with any colour piece or bomb.</summary>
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

    // Pieces that move or are locked offer no moves, so the cells around them are checked again afterwards.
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
