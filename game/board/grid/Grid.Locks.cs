namespace Varnok;

// The part of the grid that knows which cells are locked or switched off. While anybody locks a cell for an action, nothing falls into or
// out of it, and nobody else destroys, swaps or matches its piece. A cell that is switched off takes no part in the game at all.
public partial class Grid
{
    // Messages are taken from here for one dispatch only. One of each isn't enough, because handlers lock and unlock cells too.
    readonly Stack<Locked> lockedMsgPool = [];
    readonly Stack<Unlocked> unlockedMsgPool = [];

    public void Lock(PointI cell, EntityBase entity, bool silently = false)
    {
        if (!AddLock(cell, entity) || silently) return;
        var msg = lockedMsgPool.TryPop(out var pooled) ? pooled : new();
        msg.Cells.Add(cell);
        Dispatch(msg, entity);
    }

    /// <summary>Locks several cells and sends a single message for all of them.</summary>
    public void Lock(List<PointI> cells, EntityBase entity, bool silently = false)
    {
        var msg = lockedMsgPool.TryPop(out var pooled) ? pooled : new();
        for (var i = 0; i < cells.Count; i++)
            if (AddLock(cells[i], entity))
                msg.Cells.Add(cells[i]);
        if (silently) Return(msg);
        else Dispatch(msg, entity);
    }

    public void Unlock(PointI cell, EntityBase entity, bool silently = false)
    {
        if (!IsInside(cell) || !locks[IndexOf(cell)].Remove(entity) || silently) return;
        var msg = unlockedMsgPool.TryPop(out var pooled) ? pooled : new();
        msg.Cells.Add(cell);
        Dispatch(msg, entity);
    }

    public void Unlock(List<PointI> cells, EntityBase entity, bool silently = false)
    {
        var msg = unlockedMsgPool.TryPop(out var pooled) ? pooled : new();
        for (var i = 0; i < cells.Count; i++)
            if (IsInside(cells[i]) && locks[IndexOf(cells[i])].Remove(entity))
                msg.Cells.Add(cells[i]);
        if (silently) Return(msg);
        else Dispatch(msg, entity);
    }

    public bool IsLocked(PointI cell) => IsInside(cell) && locks[IndexOf(cell)].Count > 0;

    /// <summary>Whether anybody other than <paramref name="ignore"/> locks the cell.</summary>
    public bool IsLocked(PointI cell, EntityBase? ignore) => IsLocked<EntityBase>(cell, ignore);

    public bool IsLocked<T>(PointI cell, EntityBase? ignore) where T : EntityBase
    {
        if (!IsInside(cell)) return false;
        foreach (var entity in locks[IndexOf(cell)])
            if (entity is T && entity != ignore)
                return true;
        return false;
    }

    /// <summary>Returns who locks the cell. This is the grid's own list, which changes with every lock.</summary>
    public List<EntityBase> GetLockedEntities(PointI cell) => locks[IndexOf(cell)];

    /// <summary>Switches a cell off until the same entity switches it on again. No message tells of it.</summary>
    public void DeactivateCell(PointI cell, EntityBase entity)
    {
        var entities = deactivates[IndexOf(cell)];
        if (!entities.Contains(entity)) entities.Add(entity);
    }

    public void ActivateCell(PointI cell, EntityBase entity)
    {
        if (IsInside(cell)) deactivates[IndexOf(cell)].Remove(entity);
    }

    /// <summary>Logs who locks which cell, for developers who search why a board doesn't come to rest.</summary>
    public void CheckAllLockedCells()
    {
        EngineConsole.Info("PRINT ALL LOCKED CELLS START");
        foreach (var cell in activeCells)
            foreach (var entity in GetLockedEntities(cell))
                EngineConsole.Info($"[{cell}] IS LOCKED BY [{entity}] ");
        EngineConsole.Info("PRINT ALL LOCKED CELLS END");
    }

    bool AddLock(PointI cell, EntityBase entity)
    {
        if (!IsInside(cell)) return false;
        var entities = locks[IndexOf(cell)];
        if (entities.Contains(entity)) return false;
        entities.Add(entity);
        return true;
    }

    void Dispatch(Locked msg, EntityBase entity)
    {
        msg.Entity = entity;
        msg.Dispatch();
        Return(msg);
    }

    void Dispatch(Unlocked msg, EntityBase entity)
    {
        msg.Entity = entity;
        msg.Dispatch();
        for (var i = 0; i < msg.Cells.Count; i++)
            if (IsInside(msg.Cells[i]))
                occupancy[IndexOf(msg.Cells[i])]?.OnCellUnlocked();
        Return(msg);
    }

    void Return(Locked msg)
    {
        msg.Cells.Clear();
        msg.Entity = null!;
        lockedMsgPool.Push(msg);
    }

    void Return(Unlocked msg)
    {
        msg.Cells.Clear();
        msg.Entity = null!;
        unlockedMsgPool.Push(msg);
    }
}
