namespace Varnok;

/// <summary>Chooses the targets of butterflies: what the goals need most, else any piece, and never the same cell for two.</summary>
public class ButterflyControlTower : ResettableEntity
{
    const int EMPTY_SCORE = 0, PIECE_SCORE = 1, WANTED_SCORE = 2;

    /// <summary>How much the goals need each cell: 0 is most, lower numbers are less.</summary>
    readonly Dictionary<PointI, int> objectiveScores = [];
    readonly HashSet<PointI> targetedCells = [];
    readonly List<PointI> bestCells = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly Muffler muffler = null!;

    /// <summary>The cells from which a lesson lets the next butterfly choose; null for no limit.</summary>
    List<PointI>? fixedAim;
    bool isStageClearProcessing;
    int lowestObjectiveScore;

    /// <summary>Asks for a target. There is no answer when no cell is free.</summary>
    public class TargetQuery : QueryBase
    {
        /// <summary>The butterfly that needs a target; null for code that only wants to know where one would fly.</summary>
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

    /// <returns>True when some cell is needed more than it was before.</returns>
    bool ScoreGroup(Objective objective, List<PointI> group, int level)
    {
        var isAnyAdded = false;
        foreach (var cell in group)
        {
            if (!objective.HasTargetsUnderMuffler && muffler.IsMufflerCell(cell)) continue;
            // Bombs score lower, because players prefer to set them off themselves.
            var value = grid.GetTile(cell) is BombTile bomb && !objective.IsTargetBomb(bomb.BombType) ? level - 1 : level;
            if (objectiveScores.TryGetValue(cell, out var known) && known >= value) continue;
            objectiveScores[cell] = value;
            lowestObjectiveScore = Math.Min(lowestObjectiveScore, value);
            isAnyAdded = true;
        }
        return isAnyAdded;
    }

    /// <returns>Fills <see cref="bestCells"/> and returns the score that these cells share.</returns>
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
