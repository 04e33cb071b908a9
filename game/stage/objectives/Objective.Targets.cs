namespace Varnok;

/// <summary>Where a butterfly or a player should aim.</summary>
public abstract partial class Objective
{
    readonly List<List<PointI>> targets = [];

    /// <summary>Cells worth aiming at, the most wanted list first; valid until the next call.</summary>
    public List<List<PointI>> GetObjectiveTargets()
    {
        foreach (var list in targets) list.Clear();
        FindTargets();
        return targets;
    }

    /// <summary>Adds each cell with <see cref="AddTarget"/>.</summary>
    protected abstract void FindTargets();

    /// <summary>Only a piece that rests and that nobody holds is a target.</summary>
    /// <param name="priority">0 is the most wanted.</param>
    protected void AddTarget(Tile tile, int priority = 0)
    {
        if (!tile.IsKindOfIdleState() || !tile.IsActive() || Grid.IsLocked(tile.Cell)) return;
        while (targets.Count <= priority) targets.Add([]);
        targets[priority].Add(tile.Cell);
    }

    void CleanupTargets() => targets.Clear();
}
