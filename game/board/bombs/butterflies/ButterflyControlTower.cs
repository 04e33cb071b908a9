namespace Varnok;

/// <summary>
/// Tells butterflies where to fly: to what the goals want most, else to any piece, and never two to one cell while there is a choice.
/// </summary>
public class ButterflyControlTower : ResettableEntity
{
    const int EMPTY_SCORE = 0, PIECE_SCORE = 1, WANTED_SCORE = 2;

    /// <summary>How much the goals want a cell: 0 the most, less wanted ones below.</summary>
    readonly Dictionary<PointI, int> objectiveScores = [];
    readonly HashSet<PointI> targetedCells = [];
    readonly List<PointI> bestCells = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly Muffler muffler = null!;

    /// <summary>The cells among which a lesson lets the next butterfly choose.</summary>
    List<PointI>? fixedAim;
    bool isStageClearProcessing;
    int lowestObjectiveScore;

    /// <summary>Not answered when no cell is free.</summary>
    public class TargetQuery : QueryBase
    {
        /// <summary>None for whoever only wants to foresee a flight.</summary>
        public ButterflyBomb? Bomb;
        public PointI TargetCell;
    }

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        targetedCells.Clear();
        fixedAim = null;
        isStageClearProcessing = false;
    }

    [Handler]
    bool Handler(TargetQuery query)
    {
        ScoreObjectives(query.Bomb?.Cell ?? Coordinates.INVALID_CELL);
        var best = FindBestCells(fixedAim ?? grid.ActiveCells);
        fixedAim = null;
        if (bestCells.Count == 0) return false;
        query.TargetCell = bestCells[EngineRandom.Range(0, bestCells.Count)];
        if (query.Bomb != null && !Scouter.IsActive()) EngineConsole.Info($"목표 선택: 위치={query.TargetCell}, 점수={best}");
        return true;
    }

    void ScoreObjectives(PointI from)
    {
        objectiveScores.Clear();
        lowestObjectiveScore = 0;
        foreach (var objective in EntitySystem.Enumerable<Objective>())
        {
            if (objective.IsCompleted || !objective.IsServedByButterflyFrom(from)) continue;
            var level = 0;
            foreach (var group in objective.GetObjectiveTargets())
                if (ScoreGroup(objective, group, level))
                    level--;
        }
    }

    /// <returns>Whether any cell is wanted more than it was.</returns>
    bool ScoreGroup(Objective objective, List<PointI> group, int level)
    {
        var isAnyAdded = false;
        foreach (var cell in group)
        {
            if (!objective.HasTargetsUnderMuffler && muffler.IsMufflerCell(cell)) continue;
            // The player would rather set a bomb off by hand.
            var value = grid.GetTile(cell) is BombTile bomb && !objective.IsTargetBomb(bomb.BombType) ? level - 1 : level;
            if (objectiveScores.TryGetValue(cell, out var known) && known >= value) continue;
            objectiveScores[cell] = value;
            lowestObjectiveScore = Math.Min(lowestObjectiveScore, value);
            isAnyAdded = true;
        }
        return isAnyAdded;
    }

    /// <returns>The score that they share.</returns>
    int FindBestCells(List<PointI> candidates)
    {
        bestCells.Clear();
        var best = int.MinValue;
        foreach (var cell in candidates)
        {
            var score = ScoreOf(cell);
            if (score < best || targetedCells.Contains(cell) || grid.IsLocked(cell)) continue;
            if (score > best) bestCells.Clear();
            best = score;
            bestCells.Add(cell);
        }
        return best;
    }

    int ScoreOf(PointI cell)
    {
        if (isStageClearProcessing) return grid.GetTile(cell) switch { BombTile => WANTED_SCORE, null => EMPTY_SCORE, _ => PIECE_SCORE };
        if (objectiveScores.TryGetValue(cell, out var value)) return WANTED_SCORE + value - lowestObjectiveScore;
        return grid.IsEmpty(cell) ? EMPTY_SCORE : PIECE_SCORE;
    }

    [Handler]
    void Handler(ButterflyBomb.FlightStart msg)
    {
        if (!targetedCells.Add(msg.Bomb.Target)) EngineConsole.Info($"이미 목표로 설정된 위치가 중복으로 목표로 설정됨 {msg.Bomb.Target}");
    }

    [Handler]
    void Handler(ButterflyBomb.FlightEnd msg)
    {
        if (!targetedCells.Remove(msg.Bomb.Target)) EngineConsole.Info($"목표에 존재하지 않는 위치가 목표에서 제거됨 {msg.Bomb.Target}");
    }

    [Handler]
    void Handler(StageTutorial.FixAimTargetUpdated msg)
    {
        if (msg.Cells.Count > 0) fixedAim = [.. msg.Cells.TakeWhile(grid.ActiveCells.Contains)];
    }

    [Handler] void Handler(Grid.ActiveAreaChanged msg) => fixedAim = null;
    [Handler] void Handler(StageFinishDirect.StageClearProcessing msg) => isStageClearProcessing = true;
}
