namespace Workbench;

/// <summary>Gives the soak run more bombs than random moves would ever earn, of all kinds and levels, side by side.</summary>
public static class BombStrewer
{
    /// <summary>Replaces the pieces of two neighbouring cells with bombs. False when either cell has no resting colour piece.</summary>
    public static bool StrewPair(StageDomain domain, PointI cell, PointI other, Random random)
    {
        if (!IsFree(domain.Grid, cell) || !IsFree(domain.Grid, other)) return false;
        Strew(domain, cell, random);
        Strew(domain, other, random);
        return true;
    }

    /// <summary>Finds a piece that an explosion has left on a resting board, hidden or set off but not destroyed; or null.</summary>
    public static Tile? FindLeftover() =>
        EntitySystem.GetSnapshotList<Tile>().Find(tile => tile.IsActive() && (tile is BombTile { IsUsed: true } || !tile.View.Node.ActiveInHierarchy));

    static bool IsFree(Grid grid, PointI cell) => grid.GetTile(cell) is ColorTile tile && tile.IsKindOfIdleState() && !grid.IsLocked(cell);

    static void Strew(StageDomain domain, PointI cell, Random random)
    {
        var type = (BombType)random.Next((int)BombType.Homing, (int)BombType.Cube + 1);
        // Locks the cell, or a generator would fill it before the bomb comes.
        domain.Grid.Lock(cell, domain.Judge);
        domain.Grid.GetTile(cell)!.Exile(domain.Judge, Tile.DestroyAnimation.None);
        BombTile.Spawn(type, level: type == BombType.Round ? random.Next(1, 3) : 1).Deploy(cell);
        domain.Grid.Unlock(cell, domain.Judge);
    }
}
