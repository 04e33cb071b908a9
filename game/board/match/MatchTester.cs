namespace Varnok;

/// <summary>
/// Tests what a piece forms with its neighbours. Only pieces at rest count, and of those in locked cells only the ones that a waiting
/// match holds.
/// </summary>
public class MatchTester : ResettableEntity
{
    const int BOMB_LINE = 4;
    const int CUBE_LINE = 5;

    static readonly PointI[] sides = [PointI.Top, PointI.Bottom, PointI.Left, PointI.Right];

    // Shared lists: code that uses them must not call itself again through other methods.
    readonly List<PointI> groupCells = [];
    readonly List<PointI> checkCells = [];
    readonly HashSet<PointI> checkedCells = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Gravity gravity = null!;

    /// <summary>The bomb for a shape: cube for five in a line, round for crossing lines, rocket for four, butterfly for a square.</summary>
    public static BombType GetBombType(MatchTestResult result)
    {
        var (width, height) = (result.MatchLeft + result.MatchRight + 1, result.MatchTop + result.MatchBottom + 1);
        if (Math.Max(width, height) >= CUBE_LINE) return BombType.Cube;
        if (result.MatchHorizontal && result.MatchVertical) return BombType.Round;
        if (width == BOMB_LINE) return BombType.Vertical;
        if (height == BOMB_LINE) return BombType.Horizontal;
        return result.MatchLT || result.MatchRT || result.MatchLB || result.MatchRB ? BombType.Homing : BombType.None;
    }

    public MatchTestResult MatchTest(PointI cell, bool allowNotActive) => MatchTest(cell, allowNotActive, false, null);
    public MatchTestResult MatchTest(PointI cell, EntityBase? ignore) => MatchTest(cell, false, false, ignore);

    /// <param name="isByPlayerAction">True for a piece that was swapped there this moment and so needn't be at rest.</param>
    /// <param name="ignore">Whose locks don't count; null for nobody.</param>
    public MatchTestResult MatchTest(PointI cell, bool allowNotActive, bool isByPlayerAction, EntityBase? ignore)
    {
        var result = new MatchTestResult { Origin = cell };
        if (grid.IsLocked(cell, ignore) || grid.GetTile(cell, allowNotActive) is not { } tile) return result;
        if (!isByPlayerAction && !IsAtRest(tile, cell)) return result;

        result.IsByPlayerAction = isByPlayerAction;
        if (tile is BombTile bomb)
        {
            result.Success = result.IsBombTile = true;
            result.BombType = bomb.BombType;
            return result;
        }
        result.MatchLeft = CheckMatchDistance(tile, cell, PointI.Left, allowNotActive, ignore);
        result.MatchRight = CheckMatchDistance(tile, cell, PointI.Right, allowNotActive, ignore);
        result.MatchTop = CheckMatchDistance(tile, cell, PointI.Top, allowNotActive, ignore);
        result.MatchBottom = CheckMatchDistance(tile, cell, PointI.Bottom, allowNotActive, ignore);
        result.MatchHorizontal = result.MatchLeft + result.MatchRight >= 2;
        result.MatchVertical = result.MatchTop + result.MatchBottom >= 2;
        result.MatchLT = result.MatchLeft > 0 && result.MatchTop > 0 && CheckMatch(cell.NextLT, tile, allowNotActive, ignore);
        result.MatchRT = result.MatchRight > 0 && result.MatchTop > 0 && CheckMatch(cell.NextRT, tile, allowNotActive, ignore);
        result.MatchLB = result.MatchLeft > 0 && result.MatchBottom > 0 && CheckMatch(cell.NextLB, tile, allowNotActive, ignore);
        result.MatchRB = result.MatchRight > 0 && result.MatchBottom > 0 && CheckMatch(cell.NextRB, tile, allowNotActive, ignore);

        const MatchTestResult.Flag shapes = MatchTestResult.Flag.MatchHorizontal | MatchTestResult.Flag.MatchVertical
            | MatchTestResult.Flag.MatchLT | MatchTestResult.Flag.MatchRT | MatchTestResult.Flag.MatchLB | MatchTestResult.Flag.MatchRB;
        if (!result.GetFlag(shapes)) return result;
        result.Success = true;
        result.BombType = GetBombType(result);
        return result;
    }

    /// <summary>Whether the piece in the cell may join a match with the given piece.</summary>
    public bool CheckMatch(PointI cell, Tile tile, bool allowNotActive, EntityBase? ignore)
    {
        if (stageData.IsBlocked(cell)) return false;
        if (allowNotActive ? stageData.IsMufflerCell(cell) : !grid.IsActive(cell)) return false;
        foreach (var entity in grid.GetLockedEntities(cell))
            if (entity != ignore && entity is not Match { IsWaiting: true })
                return false;
        return grid.GetTile(cell, allowNotActive) is { } other && IsAtRest(other, cell) && other.IsMatchable(tile);
    }

    /// <summary>Counts the matching pieces in one direction, without the first cell.</summary>
    public byte CheckMatchDistance(Tile tile, PointI origin, PointI dir, bool allowNotActive, EntityBase? ignore)
    {
        byte distance = 0;
        while (CheckMatch(origin + dir * (distance + 1), tile, allowNotActive, ignore)) distance++;
        return distance;
    }

    /// <summary>Finds the best match within the whole group of touching pieces of the same kind.</summary>
    public MatchTestResult GetBestResult(MatchTestResult result, bool withoutOrigin, EntityBase? ignore)
    {
        if (!result.Success || grid.GetTile(result.Origin) is not { } originTile) return result;
        FindGroup(result, originTile, ignore);
        if (withoutOrigin) groupCells.Remove(result.Origin);

        var best = result;
        foreach (var cell in groupCells)
        {
            var candidate = MatchTest(cell, ignore);
            if (candidate.IsBetterThan(best)) best = candidate;
        }
        return best;
    }

    /// <summary>Finds the best match of each group among the cells. Empties the list that it is given.</summary>
    public List<MatchTestResult> MatchTest(List<PointI> testCells)
    {
        var (results, lockedCells) = (new List<MatchTestResult>(), new List<PointI>());
        while (testCells.Count > 0)
        {
            var cell = testCells[0];
            testCells.RemoveAt(0);
            var result = MatchTest(cell, false);
            if (!result.Success) continue;
            result = GetBestResult(result, true, null);
            result.GetTiles(groupCells);
            // The lock keeps these cells out of all further matches.
            grid.Lock(groupCells, this, silently: true);
            lockedCells.AddRange(groupCells);
            testCells.RemoveAll(groupCells.Contains);
            results.Add(result);
        }
        grid.Unlock(lockedCells, this, silently: true);
        return results;
    }

    /// <summary>Finds all matches in a rectangle; null when the rectangle is empty.</summary>
    public List<MatchTestResult>? MatchTest(RectI rect)
    {
        if (rect.Empty) return null;
        var cells = new List<PointI>();
        for (var x = rect.left; x < rect.right; x++)
            for (var y = rect.top; y < rect.bottom; y++)
                if (grid.GetTile<ColorTile>(new(x, y)) != null)
                    cells.Add(new(x, y));
        return MatchTest(cells);
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }

    bool IsAtRest(Tile tile, PointI cell) => tile.IsKindOfIdleState() && (!tile.IsDroppable() || gravity.GetNextCell(cell) == cell);

    /// <summary>Finds all touching pieces of one kind, nearest first; among equal matches, this order decides.</summary>
    void FindGroup(MatchTestResult result, Tile originTile, EntityBase? ignore)
    {
        result.GetTiles(checkCells);
        checkedCells.Clear();
        checkedCells.UnionWith(checkCells);
        groupCells.Clear();
        for (var i = 0; i < checkCells.Count; i++)
        {
            var cell = checkCells[i];
            if (!CheckMatch(cell, originTile, false, ignore)) continue;
            groupCells.Add(cell);
            foreach (var side in sides)
                if (checkedCells.Add(cell + side))
                    checkCells.Add(cell + side);
        }
    }
}
