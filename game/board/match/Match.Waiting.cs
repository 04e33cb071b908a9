namespace Varnok;

public partial class Match
{
    readonly List<PointI> neighbourCells = [];

    // Cells of lines that the player has made through this match since it was found.
    readonly List<PointI> joinedCells = [];
    Phase phase;
    Tile? originTile;
    float waitTime, executeTime;

    enum Phase
    {
        /// <summary>Waits until the pieces of the match rest.</summary>
        Settling,

        /// <summary>Waits for pieces that are still arriving and could make the match larger.</summary>
        Gathering,

        /// <summary>Waits a moment, so that the player sees what will vanish.</summary>
        Delaying,

        /// <summary>Checks that the pieces are still there, and whether they now form a better match.</summary>
        Checking,
    }

    /// <summary>
    /// Adds a line that the player has made through this match and that isn't better than it. Once the swapped pieces rest, the match
    /// looks again for the best result of the whole group, so the line isn't lost.
    /// </summary>
    public void Join(List<PointI> lineCells) => joinedCells.AddRange(lineCells);

    float Delay => (Result.IsByPlayerAction, BombType != BombType.None) switch
    {
        _ when FastExecute => 0,
        (true, true) => StageOptions.MatchExecuteDelayByPlayerActionForBomb,
        (true, false) => StageOptions.MatchExecuteDelayByPlayerAction,
        (false, true) => StageOptions.MatchExecuteDelayForBomb,
        _ => StageOptions.MatchExecuteDelay,
    };

    /// <summary>Whether to wait for pieces that could improve the match. The player's own matches and the best shapes don't.</summary>
    bool IsWorthGathering => !FastExecute && !Result.IsByPlayerAction && BombType is BombType.None or BombType.Horizontal or BombType.Vertical;

    void Wait()
    {
        if (phase == Phase.Settling && !Settle()) return;
        if (phase == Phase.Gathering && !Gather()) return;
        if (phase == Phase.Delaying)
        {
            if (!TimeEx.HasCome(executeTime)) return;
            CollectTargets();
        }
        Check();
    }

    bool Settle()
    {
        foreach (var cell in cells)
        {
            if (grid.GetTile(cell) is not { } tile)
            {
                Cancel();
                return false;
            }
            if (!tile.IsKindOfIdleState()) return false;
        }
        CollectNeighbours();
        originTile = grid.GetTile(Origin);
        waitTime = 0;
        phase = Phase.Gathering;
        return true;
    }

    bool Gather()
    {
        if (IsWorthGathering && waitTime < StageOptions.MatchMaxWaitTime && IsAnythingComing())
        {
            waitTime += Time.Delta;
            return false;
        }
        phase = Phase.Delaying;
        executeTime = Time.Now + Delay;
        var life = LifeNumber;
        Dispatch(preparedMsg);
        return life == LifeNumber && IsWaiting;
    }

    /// <summary>Collects the cells from which pieces could still join. Pieces from above only land on the match and don't count.</summary>
    void CollectNeighbours()
    {
        neighbourCells.Clear();
        foreach (var cell in cells)
        {
            var dir = gravity.GetGravityDir(cell);
            if (dir != PointI.Bottom) AddNeighbour(cell.NextTop);
            if (dir != PointI.Right) AddNeighbour(cell.NextRight);
            if (dir != PointI.Bottom) AddNeighbour(cell.NextBottom);
            if (dir != PointI.Left) AddNeighbour(cell.NextLeft);
        }
    }

    void AddNeighbour(PointI cell)
    {
        if (grid.IsActive(cell) && !neighbourCells.Contains(cell)) neighbourCells.Add(cell);
    }

    bool IsAnythingComing()
    {
        foreach (var cell in neighbourCells)
        {
            if (!gravity.GetGravityInfo(cell).Activated) continue;
            if (grid.GetTile(cell, allowNotActive: true) is not { } tile) return true;
            if (!tile.IsKindOfIdleState() && originTile!.IsSameKindOfTarget(tile) && !grid.IsEmpty(gravity.GetNextCell(cell))) return true;
        }
        return false;
    }

    void CollectTargets()
    {
        targets.Clear();
        foreach (var cell in cells)
            if (grid.GetTile(cell) is { } tile)
                targets.Add(tile);
        phase = Phase.Checking;
    }

    void Check()
    {
        foreach (var tile in targets)
        {
            if (tile.CurrentState == Tile.State.Unplaced || grid.GetTile(tile.Cell, allowNotActive: true) != tile)
            {
                Cancel();
                return;
            }
            if (!tile.IsKindOfIdleState()) return;
        }
        if (IsJoinedPieceMoving()) return;

        var best = tester.GetBestResult(Result, false, this);
        if (best.IsBetterThan(Result))
        {
            // A handler may replace this match, and the pool may already have reused this object for the new one.
            var life = LifeNumber;
            betterResultFoundMsg.MatchTestResult = best;
            Dispatch(betterResultFoundMsg);
            if (life != LifeNumber || !IsWaiting) return;
        }
        Execute();
    }

    bool IsJoinedPieceMoving()
    {
        foreach (var cell in joinedCells)
            if (grid.GetTile(cell) is { CurrentState: Tile.State.Swap })
                return true;
        return false;
    }

    /// <summary>Cancels the match when one of its pieces can fall on. The player's own matches stay, as he has seen them.</summary>
    [Handler]
    void Handler(Grid.Unoccupied msg)
    {
        if (!IsWaiting || Result.IsByPlayerAction) return;
        foreach (var cell in cells)
            if (grid.GetTile(cell)?.IsDroppable() == true && gravity.GetNextCell(cell) != cell)
            {
                Cancel();
                return;
            }
    }
}
