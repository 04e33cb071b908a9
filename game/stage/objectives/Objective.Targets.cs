namespace Varnok;

// The part of a goal that tells butterflies and the automatic player which cells to aim at, and what a move is worth.
public abstract partial class Objective
{
    readonly List<List<PointI>> targets = [];

    /// <summary>The kinds of pieces from generators that count for this goal.</summary>
    protected HashSet<SpawnTile> ObjectiveSpawnTile { get; } = [];

    /// <summary>Whether butterflies can aim at the goal's cells while a muffler covers them.</summary>
    public virtual bool HasTargetsUnderMuffler => false;

    /// <summary>Whether a butterfly that starts in this cell can help the goal.</summary>
    public virtual bool IsServedByButterflyFrom(PointI from) => true;

    /// <summary>Whether setting off a bomb of this type counts for the goal.</summary>
    public virtual bool IsTargetBomb(BombType bombType) => false;

    /// <summary>Returns the cells to aim at, with the most important list first; the next call overwrites them.</summary>
    public List<List<PointI>> GetObjectiveTargets()
    {
        foreach (var list in targets) list.Clear();
        FindTargets();
        return targets;
    }

    /// <summary>Finds the cells of a move that would help the goal, with their scores.</summary>
    /// <param name="workCells">The cells where the move happens.</param>
    /// <param name="targetCells">The cells that the move would hit.</param>
    /// <param name="scores">The dictionary to fill, which is emptied first and returned.</param>
    public Dictionary<PointI, AutoPlay.Score> GetScoreCells(
        List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores)
    {
        scores.Clear();
        FindScoreCells(workCells, targetCells, dType, scores);
        return scores;
    }

    public bool IsObjectiveSpawnGenerator(Generator generator) => ObjectiveSpawnTile.Any(generator.IsSpawn);

    protected virtual void FindScoreCells(List<PointI> workCells, List<PointI> targetCells, DestroyType dType, Dictionary<PointI, AutoPlay.Score> scores)
    {
        foreach (var cell in targetCells) ScoreHit(cell, scores);
    }

    protected void ScoreHit(PointI cell, Dictionary<PointI, AutoPlay.Score> scores)
    {
        if (Grid.GetTile(cell) is { } tile && GetScoreType(tile) is not AutoPlay.Score.None and var score) scores[cell] = score;
    }

    protected static void ScoreAll(IEnumerable<PointI> cells, Dictionary<PointI, AutoPlay.Score> scores)
    {
        foreach (var cell in cells) scores[cell] = AutoPlay.Score.Objective;
    }

    /// <summary>Returns what a hit on the piece is worth.</summary>
    protected virtual AutoPlay.Score GetScoreType(Tile tile) => AutoPlay.Score.None;

    /// <summary>Returns the score for a hit. A piece inside an overlay must be freed first, so the hit is worth less.</summary>
    protected static AutoPlay.Score ScoreOf<T>(Tile tile) where T : Tile =>
        tile is T ? AutoPlay.Score.Objective : Shows<T>(tile) ? AutoPlay.Score.Destory : AutoPlay.Score.None;

    /// <summary>Whether the tile is an overlay with a visible piece of this class inside.</summary>
    protected static bool Shows<T>(Tile tile) where T : Tile =>
        tile is ContainableOverlayTile overlay && overlay.GetContainTile(recursive: true, seeThrough: false) is T;

    /// <summary>Scores the target cells that a move hits, for goals that are helped by hits on other pieces than their own.</summary>
    protected void CalculateScoreWithObjectiveTargets(List<PointI> cells, Dictionary<PointI, AutoPlay.Score> scores) =>
        ScoreAll(GetObjectiveTargets().SelectMany(list => list).Where(cells.Contains), scores);

    /// <summary>Adds the goal's targets with <see cref="AddTarget(Tile, int)"/>.</summary>
    protected abstract void FindTargets();

    /// <summary>Adds a piece as a target, if it rests and nobody holds its cell.</summary>
    /// <param name="priority">The priority of the target; 0 is the highest.</param>
    protected void AddTarget(Tile tile, int priority = 0)
    {
        if (tile.IsKindOfIdleState() && tile.IsActive() && !Grid.IsLocked(tile.Cell)) AddTarget(tile.Cell, priority);
    }

    protected void AddTarget(PointI cell, int priority = 0)
    {
        while (targets.Count <= priority) targets.Add([]);
        targets[priority].Add(cell);
    }

    /// <summary>Adds random free cells of a large piece as targets, at most as many as the hits it still takes.</summary>
    protected void AddTargetCells(Tile tile, int hitsLeft, int priority = 0)
    {
        if (!tile.IsKindOfIdleState() || !tile.IsActive()) return;
        var cells = tile.GetAllPositions().FindAll(cell => !Grid.IsLocked(cell));
        cells.Shuffle();
        foreach (var cell in cells.Take(hitsLeft)) AddTarget(cell, priority);
    }

    void CleanupTargets()
    {
        targets.Clear();
        ObjectiveSpawnTile.Clear();
    }
}
