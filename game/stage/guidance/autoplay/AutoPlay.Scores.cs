namespace Varnok;

// The part that scores moves. Early in a scene, destroying much and making bombs counts; near its end, only goals do.
public partial class AutoPlay
{
    const float OBJECTIVE_SCORE = 3, DESTROY_SCORE = 1;

    /// <summary>How much more a goal's cell in a corner is worth than one in the middle, as a fraction, as it is harder to hit.</summary>
    const float DISTANCE_SCORE_ADD = 0.5f;
    const float MUFFLER_HIT_SCORE = 3, COFFEE_HIT_SCORE = 3, DYE_BOTTLE_HIT_SCORE = 10, LOCKED_BOMB_HIT_SCORE = 3;
    const float ICECREAM_PATH_SCORE = 3, IRON_PATH_SCORE = 3, SPAWN_PATH_SCORE = 1;
    const float WANTED_BOMB_SCORE = 3;

    static readonly SpawnTile[] bombSpawnTiles = [SpawnTile.Horizontal, SpawnTile.Homing, SpawnTile.Vertical, SpawnTile.Round, SpawnTile.Cube];

    // For the move that is being scored: the cells where it happens, those that it hits, and all that it destroys.
    readonly List<PointI> workCells = [], targetCells = [];
    readonly HashSet<PointI> destroyCells = [];
    readonly Dictionary<PointI, Score> scoreCells = [];

    // For the current board; the same for all moves.
    readonly List<Objective> openObjectives = [];
    readonly HashSet<PointI> ironPaths = [];
    float stageProgress, farthestFromCenter;
    PointI sceneCenterCell;

    // For the whole stage: the cells through which bombs and the goals' pieces fall. Clearing these cells brings more of them.
    readonly HashSet<PointI> bombSpawnPath = [];
    readonly Dictionary<Objective, HashSet<PointI>> objectiveSpawnPaths = [];
    bool isSpawnPathInitialized;

    /// <summary>Returns the score of a move from its three parts and the bomb that it makes.</summary>
    /// <param name="progress">The progress of the scene, from 0 to 1.</param>
    /// <param name="isBombWanted">Whether a goal counts this kind of bomb.</param>
    public static float ApplyStateWeight(float adjust, float objective, float destroy, BombType bomb, bool isBombWanted, float progress)
    {
        float bonus = bomb switch { BombType.None => 0, BombType.Round => 15, BombType.Cube => 35, _ => 10 };
        if (bomb == BombType.Homing) bonus *= progress * progress + 0.7f;
        else if (!isBombWanted) bonus *= 1 - 0.75f * progress;
        if (isBombWanted) bonus += WANTED_BOMB_SCORE;
        return adjust * (1 - 0.5f * progress) + objective * (4 * progress * progress + 1) + bonus + destroy * (1 - 0.9f * progress);
    }

    void LookAtBoard()
    {
        var objectives = EntitySystem.GetSnapshotList<Objective>();
        openObjectives.Clear();
        openObjectives.AddRange(objectives.Where(objective => !objective.IsCompleted && !objective.IsCompletedOnScene));

        // Before the last scene, goals for colours and bombs count as reached, because they can wait.
        var isLastScene = sceneIndex >= stageData.Scenes.Count - 1;
        var progress = objectives.Select(objective => !isLastScene && objective is (ColorObjective or BombObjective) ? 1 : objective.GetCurrentSceneProgress());
        stageProgress = Math.Clamp(progress.DefaultIfEmpty().Average(), 0, 1);

        ironPaths.Clear();
        foreach (var iron in EntitySystem.Enumerable<IronTile>()) ironPaths.UnionWith(iron.GetAllTurnedOffWirePathCell());
        if (!isSpawnPathInitialized) InitializeSpawnPaths(objectives);
    }

    void ForgetBoard()
    {
        openObjectives.Clear();
        bombSpawnPath.Clear();
        objectiveSpawnPaths.Clear();
        isSpawnPathInitialized = false;
    }

    void InitializeSpawnPaths(List<Objective> objectives)
    {
        isSpawnPathInitialized = true;
        foreach (var objective in objectives) objectiveSpawnPaths[objective] = [];
        foreach (var generator in EntitySystem.GetSnapshotList<Generator>().Where(generator => generator is not BasicGenerator))
        {
            if (bombSpawnTiles.Any(generator.IsSpawn)) AddSpawnPath(generator.Cell, bombSpawnPath);
            foreach (var (objective, path) in objectiveSpawnPaths)
                if (objective.IsObjectiveSpawnGenerator(generator))
                    AddSpawnPath(generator.Cell, path);
        }
    }

    /// <summary>Adds the cells through which pieces fall from a generator. Ends when gravity leads in a circle.</summary>
    void AddSpawnPath(PointI cell, HashSet<PointI> path)
    {
        while (!stageData.IsBlocked(cell) && path.Add(cell)) cell += gravity.GetGravityDir(cell);
    }

    float CalculateBurstScore(PointI cell, bool log)
    {
        ClearParameters();
        workCells.Add(cell);
        AddReach(grid.GetTile<BombTile>(cell)?.BombType ?? BombType.None, cell, otherCell: null, log);
        return CalculateScore(DestroyType.Bomb, BombType.None);
    }

    float CalculateSwapScore(PointI cell, PointI direction, MatchTestResult match, bool log)
    {
        ClearParameters();
        var other = cell + direction;
        var (destroyType, made) = (DestroyType.Match, BombType.None);
        switch (grid.GetTile(cell), grid.GetTile(other))
        {
            case (BombTile bomb, BombTile otherBomb):
                AddCombinedReach(bomb.BombType, otherBomb.BombType, other, log);
                break;
            case (BombTile bomb, _):
                MoveBomb(bomb, other);
                break;
            case (_, BombTile bomb):
                MoveBomb(bomb, cell);
                break;
            default:
                match.GetTiles(targetCells);
                workCells.AddRange(targetCells);
                made = match.BombType;
                if (log) EngineConsole.Info($"매치 {made}");
                break;
        }
        var icecreamSteps = grid.GetTile(other) is IcecreamTile icecream ? icecream.GetPathCountToVent(cell) - icecream.GetPathCountToVent(other) : 0;
        return CalculateScore(destroyType, made, adjust: ICECREAM_PATH_SCORE * icecreamSteps);

        void MoveBomb(BombTile bomb, PointI to)
        {
            workCells.Add(bomb.Cell);
            workCells.Add(to);
            AddReach(bomb.BombType, bomb.Cell, to, log);
            destroyType = DestroyType.Bomb;
        }
    }

    void ClearParameters()
    {
        workCells.Clear();
        targetCells.Clear();
        reached.Clear();
        destroyCells.Clear();
    }

    float CalculateScore(DestroyType destroyType, BombType made, float adjust = 0)
    {
        destroyCells.UnionWith(targetCells);
        var objective = CalculateObjectiveScore(destroyType, ref adjust);
        adjust += ScoreSpreaders(destroyType) + ScoreDyeBottles(destroyType) + ScoreLockedBombs(destroyType) + ScorePaths();
        var destroy = CalculateDestroyScore(ref adjust);
        var isBombWanted = openObjectives.FindLast(static goal => goal is BombObjective)?.IsTargetBomb(made) == true;
        return ApplyStateWeight(adjust, objective, destroy, made, isBombWanted, stageProgress);
    }

    float CalculateObjectiveScore(DestroyType destroyType, ref float adjust)
    {
        var sum = 0f;
        foreach (var objective in openObjectives)
        {
            foreach (var (cell, score) in objective.GetScoreCells(workCells, targetCells, destroyType, scoreCells))
                if (score == Score.Objective) sum += GetObjectiveCellPoint(cell);
                else if (score == Score.Destory) destroyCells.Add(cell);
            adjust += scoreCells.Count * objective switch { CoffeeObjective => COFFEE_HIT_SCORE, MufflerObjective => MUFFLER_HIT_SCORE, _ => 0 };
        }
        return sum;
    }

    float GetObjectiveCellPoint(PointI cell) =>
        OBJECTIVE_SCORE * (1 + DISTANCE_SCORE_ADD * (cell - sceneCenterCell).ToVector2().Length() / farthestFromCenter);

    /// <summary>Scores hits on mufflers and coffee that no goal asks for, as they are in the way.</summary>
    float ScoreSpreaders(DestroyType destroyType)
    {
        var score = 0f;
        if (Domain.Muffler.IsActive && !EntitySystem.IsExist<MufflerObjective>())
            score += MUFFLER_HIT_SCORE * Domain.Muffler.GetHitCells(workCells, targetCells, destroyType).Count;
        if (Domain.CoffeeChecker.IsActive && !EntitySystem.IsExist<CoffeeObjective>())
            score += COFFEE_HIT_SCORE * Domain.CoffeeChecker.GetHitCellsCount(workCells, targetCells, destroyType);
        return score;
    }

    float ScoreDyeBottles(DestroyType destroyType)
    {
        var score = 0f;
        foreach (var bottle in EntitySystem.Enumerable<DyeBottleTile>())
            if (destroyType == DestroyType.Bomb ? targetCells.Contains(bottle.Cell) : Coordinates.GetNeighbours(bottle.Cell).Any(workCells.Contains))
                score += DYE_BOTTLE_HIT_SCORE;
        return score;
    }

    float ScoreLockedBombs(DestroyType destroyType)
    {
        var score = 0f;
        foreach (var overlay in EntitySystem.Enumerable<ContainableOverlayTile>())
        {
            if (overlay.GetContainTile(recursive: true, seeThrough: false) is not BombTile) continue;
            foreach (var cell in workCells.Concat(destroyCells))
                if (grid.GetTile(cell) is { } tile && overlay.IsDestroyableBySideTile(tile, cell, destroyType, this))
                    score += LOCKED_BOMB_HIT_SCORE;
        }
        return score;
    }

    float ScorePaths()
    {
        var score = IRON_PATH_SCORE * CountOn(ironPaths, targetCells);
        score += SPAWN_PATH_SCORE * (CountOn(bombSpawnPath, workCells) + CountOn(bombSpawnPath, targetCells));
        foreach (var objective in openObjectives)
            score += SPAWN_PATH_SCORE * (CountOn(objectiveSpawnPaths[objective], workCells) + CountOn(objectiveSpawnPaths[objective], targetCells));
        return score;

        static int CountOn(HashSet<PointI> path, List<PointI> cells) => path.Count == 0 ? 0 : cells.Count(path.Contains);
    }

    /// <summary>Scores the destroyed pieces. Overlays at an edge get more for each closed side, as they are hard to hit.</summary>
    float CalculateDestroyScore(ref float adjust)
    {
        var score = 0f;
        foreach (var cell in destroyCells)
        {
            var tile = grid.GetTile(cell);
            if (tile != null) score += DESTROY_SCORE;
            if (tile is not OverlayTile) continue;
            foreach (var side in Coordinates.Sides)
                if (stageData.IsBlocked(cell + side))
                    adjust++;
        }
        return score;
    }

    [Handler]
    void Handler(Grid.ActiveAreaChanged msg)
    {
        var area = grid.ActiveArea;
        var toCentre = Coordinates.RoundToCell(new Vector2(area.right - area.left - 1, area.bottom - area.top - 1) / 2);
        sceneCenterCell = new PointI(area.left, area.top) + toCentre;
        farthestFromCenter = Math.Max(toCentre.ToVector2().Length(), 1);
    }
}
