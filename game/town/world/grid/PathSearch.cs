namespace Varnok;

/// <summary>Finds the shortest way from cell to cell, and then straightens it where nothing stands in between.</summary>
/// <param name="isFree">Tells whether a cell is free. Must return false outside the grid.</param>
public sealed class PathSearch(Func<PointI, bool> isFree)
{
    /// <summary>Half the width of a walker in world units: how far up and down the screen a straight way must be free.</summary>
    const float CLEARANCE = 0.125f;

    static readonly PointI[] steps = [new(-1, 0), new(0, -1), new(0, 1), new(1, 0)];

    /// <summary>Returns the points where the way turns, the end last; empty when there is no way.</summary>
    public List<PointF> Find(PointF start, PointF end)
    {
        var first = new PointI(start);
        var last = new PointI(end);
        if (Search(first, last) is not { } parents) return [];
        List<PointF> path = [end];
        for (var cell = parents[last]; cell != first; cell = parents[cell]) path.Insert(0, GridMap.CenterOf(cell));
        return OptimizePath(start, path);
    }

    /// <summary>Returns all cells to which a way leads from this one.</summary>
    public HashSet<PointI> FindReachable(PointI start)
    {
        HashSet<PointI> reached = [start];
        for (var open = new Queue<PointI>(reached); open.TryDequeue(out var cell);)
            foreach (var step in steps)
                if (isFree(cell + step) && reached.Add(cell + step))
                    open.Enqueue(cell + step);
        return reached;
    }

    /// <summary>Whether a straight walk between the middles of two cells only touches free cells, apart from these two.</summary>
    public bool IsMovablePath(PointI a, PointI b)
    {
        for (var y = Math.Min(a.y, b.y); y <= Math.Max(a.y, b.y); y++)
            for (var x = Math.Min(a.x, b.x); x <= Math.Max(a.x, b.x); x++)
            {
                var cell = new PointI(x, y);
                if (cell != a && cell != b && !isFree(cell) && IsTouched(a, b, cell)) return false;
            }
        return true;
    }

    /// <summary>Returns the previous cell for each cell that was reached; null when there is no way to the goal.</summary>
    Dictionary<PointI, PointI>? Search(PointI start, PointI goal)
    {
        var parents = new Dictionary<PointI, PointI> { [start] = start };
        var costs = new Dictionary<PointI, int> { [start] = 0 };
        List<PointI> open = [start];
        while (open.Count > 0 && !parents.ContainsKey(goal))
        {
            var current = open.MinBy(cell => costs[cell] + cell.TaxiDistance(goal));
            open.Remove(current);
            foreach (var step in steps)
            {
                var next = current + step;
                if (!isFree(next) || costs.GetValueOrDefault(next, int.MaxValue) <= costs[current] + 1) continue;
                if (!costs.ContainsKey(next)) open.Add(next);
                costs[next] = costs[current] + 1;
                parents[next] = current;
            }
        }
        return parents.ContainsKey(goal) ? parents : null;
    }

    List<PointF> OptimizePath(PointF start, List<PointF> path)
    {
        var turns = new List<PointF>();
        PointF anchor = start, last = start;
        foreach (var point in path)
        {
            if (!IsMovablePath(new(anchor), new(point)))
            {
                turns.Add(last);
                anchor = last;
            }
            last = point;
        }
        turns.Add(last);
        return turns;
    }

    /// <param name="cell">A cell within the box that the two others span.</param>
    static bool IsTouched(PointI a, PointI b, PointI cell)
    {
        var way = b - a;
        if (way.x == 0 || way.y == 0) return true;

        // A diagonal goes through the corners of cells, and needs the cells on both sides.
        if (Math.Abs(way.x) == Math.Abs(way.y)) return Math.Abs(Math.Abs(cell.x - a.x) - Math.Abs(cell.y - a.y)) <= 1;

        // On the screen, a cell is a diamond. A line touches it if it passes the middle at a smaller distance than the farthest corner.
        var along = GridMap.TransCellToWorldCoord(new(way));
        var middle = GridMap.TransCellToWorldCoord(new(cell - a));
        var slope = along.Y / along.X;
        var reach = Math.Max(GridMap.CELL_HEIGHT, Math.Abs(slope) * GridMap.CELL_WIDTH) / 2;
        return Math.Abs(middle.Y - slope * middle.X) < reach + CLEARANCE;
    }
}
