namespace Varnok;

/// <summary>Where a butterfly or a player should aim, and what a move is worth.</summary>
public abstract partial class Objective
{
    readonly List<List<PointI>> targets = [];

    /// <summary>What generators make that counts for it.</summary>
    protected HashSet<SpawnTile> ObjectiveSpawnTile { get; } = [];

    /// <summary>Butterflies aim at its cells even where a muffler lies over them.</summary>
    public virtual bool HasTargetsUnderMuffler => false;

    /// <summary>A butterfly that starts in that cell can do something for it.</summary>
    public virtual bool IsServedByButterflyFrom(PointI from) => true;

    /// <summary>Setting off a bomb of that type counts for it.</summary>
    public virtual bool IsTargetBomb(BombType bombType) => false;

    /// <summary>Cells worth aiming at, the most wanted list first; valid until the next call.</summary>
    public List<List<PointI>> GetObjectiveTargets()
    {
        foreach (var list in targets) list.Clear();
        FindTargets();
        return targets;
    }

    /// <summary>The cells of a move that would advance it.</summary>
    /// <param name="workCells">What the move works on.</param>
    /// <param name="targetCells">What it destroys.</param>
    /// <param name="scores">Is emptied, filled and given back.</param>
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

    /// <summary>What a hit on the piece is worth.</summary>
    protected virtual AutoPlay.Score GetScoreType(Tile tile) => AutoPlay.Score.None;

    /// <summary>A piece that is seen in an overlay has to be set free first, so a hit there is worth less.</summary>
    protected static AutoPlay.Score ScoreOf<T>(Tile tile) where T : Tile =>
        tile is T ? AutoPlay.Score.Objective : Shows<T>(tile) ? AutoPlay.Score.Destory : AutoPlay.Score.None;

    /// <summary>The tile is an overlay in which a piece of that class is seen.</summary>
    protected static bool Shows<T>(Tile tile) where T : Tile =>
        tile is ContainableOverlayTile overlay && overlay.GetContainTile(recursive: true, seeThrough: false) is T;

    /// <summary>For kinds that gain by hits on other pieces than their own.</summary>
    protected void CalculateScoreWithObjectiveTargets(List<PointI> cells, Dictionary<PointI, AutoPlay.Score> scores) =>
        ScoreAll(GetObjectiveTargets().SelectMany(list => list).Where(cells.Contains), scores);

    /// <summary>Adds each cell with <see cref="AddTarget(Tile, int)"/>.</summary>
    protected abstract void FindTargets();

    /// <summary>Only a piece that rests and that nobody holds is a target.</summary>
    /// <param name="priority">0 is the most wanted.</param>
    protected void AddTarget(Tile tile, int priority = 0)
    {
        if (tile.IsKindOfIdleState() && tile.IsActive() && !Grid.IsLocked(tile.Cell)) AddTarget(tile.Cell, priority);
    }

    protected void AddTarget(PointI cell, int priority = 0)
    {
        while (targets.Count <= priority) targets.Add([]);
        targets[priority].Add(cell);
    }

    /// <summary>Of a large piece, random free cells: no more than the hits that it still takes.</summary>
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
