using System.Collections;

namespace Varnok;

// The part of an explosion that locks cells, destroys the pieces there and shakes those beside them.
public abstract partial class Bomb
{
    const float PULL_DISTANCE = 0.6f;
    const float WAVE_PUSH_DISTANCE = 0.8f;
    const float LAST_WAVE_PUSH_DISTANCE = 0.4f;
    const float PULL_DURATION = 0.8f;

    /// <summary>The waves of a small explosion: the four cells beside it, and the eight beyond them.</summary>
    protected static readonly PointI[][] CrossSequence =
    [
        [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)],
        [new(0, -2), new(1, -1), new(2, 0), new(1, 1), new(0, 2), new(-1, 1), new(-2, 0), new(-1, -1)],
    ];

    /// <summary>Locks a cell that nobody else locks. An explosion can also hit cells that it couldn't lock.</summary>
    protected void Lock(PointI cell)
    {
        if (!Grid.IsActive(cell) || Grid.IsLocked(cell) || IsLockIgnored(Grid.GetTile(cell))) return;
        Grid.Lock(cell, this);
        lockCells.Add(cell);
    }

    protected void Unlock(PointI cell, bool silently = false)
    {
        lockCells.Remove(cell);
        Grid.Unlock(cell, this, silently);
    }

    /// <summary>Whether the piece's cell stays unlocked: that of an ice cream, or of a bomb that another explosion destroys.</summary>
    protected bool IsLockIgnored(Tile? tile) => tile is IcecreamTile or BombTile { IsUsed: true } && !DestroyableUsedBomb.Contains(tile);

    /// <param name="sequence">Waves of cells, as offsets from the cell of the explosion.</param>
    protected void LockSequenceCells(PointI[][] sequence, int lockSequenceLength)
    {
        for (var i = 0; i < lockSequenceLength; i++)
            foreach (var offset in sequence[i])
                Lock(Cell + offset);
    }

    protected void AddDestroyableUsedBomb(PointI cell)
    {
        if (Grid.GetTile<BombTile>(cell) is { } tile) DestroyableUsedBomb.Add(tile);
    }

    protected bool DestroyTile(PointI cell, Tile.DestroyAnimation anim, bool unlock, bool forceTriggerBomb = false) =>
        DestroyTile(cell, anim, cell, unlock, forceTriggerBomb, false);

    protected bool DestroyTileCompeletely(PointI cell, Tile.DestroyAnimation anim, bool unlock, bool forceTriggerBomb = false) =>
        DestroyTile(cell, anim, cell, unlock, forceTriggerBomb, true);

    /// <summary>Hits the piece in a cell. A bomb there is set off instead, unless it came onto the board after the explosion did.</summary>
    /// <param name="to">The cell where the animation ends, if it moves the piece.</param>
    /// <param name="forceTriggerBomb">Also sets off bombs that came onto the board after this explosion began.</param>
    /// <param name="compeletely">Destroys the piece whatever levels it has left.</param>
    /// <returns>True when a piece is being destroyed, for whose end the explosion waits.</returns>
    protected bool DestroyTile(PointI cell, Tile.DestroyAnimation anim, PointI to, bool unlock, bool forceTriggerBomb, bool compeletely)
    {
        var tile = Grid.GetTile(cell);
        var isDestroyed = false;
        if (tile != null && !Grid.IsLocked(cell, this))
        {
            if (tile is BombTile bombTile && !IsOwnToDestroy(bombTile, forceTriggerBomb)) return false;
            var life = tile.LifeNumber;
            isDestroyed = compeletely && tile.DestroyCompletely(this, DestroyType.Bomb, anim, cell, to) || tile.Destroy(this, DestroyType.Bomb, anim, cell, to);
            // A piece that went at once is back in its pool already, so there is nothing to wait for.
            isDestroyed &= life == tile.LifeNumber;
            if (isDestroyed) WaitTiles.Add(tile);
        }
        if (unlock) Unlock(cell);
        (destroyCellMsg.Cell, destroyCellMsg.TargetTile, destroyCellMsg.IsDestroyCompletely) = (cell, tile, compeletely);
        Dispatch(destroyCellMsg);
        return isDestroyed;
    }

    /// <summary>Destroys one wave of cells after the other; the last waves only shake the pieces. Cells stay locked to the end.</summary>
    /// <param name="lockDestroyedCell">Also locks cells that weren't locked beforehand.</param>
    protected IEnumerator DestroyTileSequential(
        PointI[][] sequence, int destroySequenceLength, int effectSequenceLength, Tile.DestroyAnimation anim, float interval,
        bool lockDestroyedCell = true, bool forceTriggerBomb = false, bool skipPullEffect = false)
    {
        for (var i = 0; i < destroySequenceLength + effectSequenceLength; i++)
        {
            var isDestroying = i < destroySequenceLength;
            foreach (var offset in sequence[i])
            {
                var target = Cell + offset;
                if (isDestroying)
                {
                    if (lockDestroyedCell) Lock(target);
                    DestroyTile(target, anim, unlock: false, forceTriggerBomb);
                }
                if (!skipPullEffect) Push(target, isDestroying ? WAVE_PUSH_DISTANCE : LAST_WAVE_PUSH_DISTANCE);
            }
            yield return WaitFor.GameSeconds(interval);
        }
    }

    /// <summary>Waits until the piece in the cell has landed or finished its swap.</summary>
    protected IEnumerator Wait(PointI cell)
    {
        if (Grid.GetTile(cell) is not { } tile) yield break;
        // A destroyed piece may be reused at once; the life number shows that it is another one.
        for (var life = tile.LifeNumber; tile.LifeNumber == life && !tile.IsKindOfIdleState();) yield return WaitFor.Update();
    }

    /// <summary>Pulls the pieces on both sides of a flight towards its origin.</summary>
    protected void PullNearTile(PointI pullOrigin, PointI currentPos, PointI dir)
    {
        var side = new PointI(dir.y, dir.x);
        PullTile(pullOrigin, currentPos + side);
        PullTile(pullOrigin, currentPos - side);
    }

    protected void PullTile(PointI pullOrigin, PointI cell)
    {
        if (Grid.GetTile(cell) is { } tile) Pull(tile, pullOrigin - tile.Cell, PULL_DISTANCE);
    }

    /// <summary>Sets off another bomb. Returns true only for a bomb that this explosion itself has to destroy.</summary>
    bool IsOwnToDestroy(BombTile tile, bool forceTriggerBomb)
    {
        if (!forceTriggerBomb && tile.DeployOrder > DeployOrderAtStart)
        {
            skippedUsingBombTileMsg.Cell = tile.Cell;
            if (!tile.IsUsed) Dispatch(skippedUsingBombTileMsg);
            return false;
        }
        if (!tile.Use()) return DestroyableUsedBomb.Contains(tile);
        Unlock(tile.Cell);
        new BombSpawner.Spawn().Dispatch(this, tile.BombType, tile.Cell);
        return false;
    }

    /// <summary>Destroys the bombs that a failed explosion has left, with all their levels. Nobody could set them off or move them again.</summary>
    void DestroySpentBombs()
    {
        foreach (var tile in DestroyableUsedBomb.ToList())
            if (Grid.GetTile(tile.Cell) == tile && tile is BombTile { IsUsed: true })
                DestroyTileCompeletely(tile.Cell, Tile.DestroyAnimation.None, unlock: true, forceTriggerBomb: true);
        DestroyableUsedBomb.Clear();
    }

    static void Pull(Tile tile, PointI way, float distance)
    {
        if (tile.IsPullableTile()) tile.Animator.PlayPull(Coordinates.CellToWorld(way), distance, PULL_DURATION);
        else tile.Animator.PlayTremble();
    }

    void Push(PointI cell, float distance)
    {
        if (Grid.GetTile(cell) is { } tile) Pull(tile, tile.Cell - Cell, distance);
    }
}
