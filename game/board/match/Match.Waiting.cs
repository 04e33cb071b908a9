namespace Varnok;

public partial class Match
{
    readonly List<PointI> neighbourCells = [];

    // Of lines that the player has just drawn through this match.
    readonly List<PointI> joinedCells = [];
    Phase phase;
    Tile? originTile;
    float waitTime, executeTime;

    enum Phase
    {
        /// <summary>The pieces come to rest.</summary>
        Settling,

        /// <summary>Pieces that could make it larger arrive.</summary>
        Gathering,

        /// <summary>The player sees what will go.</summary>
        Delaying,

        /// <summary>A last look: pieces may have moved again, and the group may have become better.</summary>
        Checking,
    }

    /// <summary>
    /// A line of the player's crosses this match and is not better. It is not lost: once the swapped pieces rest, the match takes
    /// the best that the whole group offers.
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

    /// <summary>Shapes that can't become better wait for nobody, and neither does the player.</summary>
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

    /// <summary>Where pieces come from beside the match; what falls from above would only land on it.</summary>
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
            // Whoever hears it may replace this match, and its successor may be this very object out of the pool.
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

    /// <summary>What loses its hold is no match any more. The player's own matches stay: he saw them.</summary>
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
