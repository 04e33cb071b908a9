using System.Collections;

namespace Varnok;

/// <summary>What all bombs do to cells: hold them, destroy what stands there, and shake what stands beside.</summary>
public abstract partial class Bomb
{
    const float PULL_DISTANCE = 0.6f;
    const float WAVE_PUSH_DISTANCE = 0.8f;
    const float LAST_WAVE_PUSH_DISTANCE = 0.4f;
    const float PULL_DURATION = 0.8f;

    /// <summary>The waves of a small blast: the four cells beside it, and the eight beyond them.</summary>
    protected static readonly PointI[][] CrossSequence =
    [
        [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)],
        [new(0, -2), new(1, -1), new(2, 0), new(1, 1), new(0, 2), new(-1, 1), new(-2, 0), new(-1, -1)],
    ];

    /// <summary>Holds a cell that nobody else holds. What can't be locked is hit all the same.</summary>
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

    /// <summary>Ice creams go their own way, and a bomb that has been set off belongs to its own explosion.</summary>
    protected bool IsLockIgnored(Tile? tile) => tile is IcecreamTile or BombTile { IsUsed: true } && !DestroyableUsedBomb.Contains(tile);

    /// <param name="sequence">Waves of offsets from the bomb's cell.</param>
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

    /// <summary>
    /// Hits one cell. A bomb tile there goes off by itself instead, unless it came onto the board after this bomb began.
    /// </summary>
    /// <param name="to">Where an animation that goes somewhere ends.</param>
    /// <param name="forceTriggerBomb">Younger bombs too.</param>
    /// <param name="compeletely">Whatever levels are left.</param>
    /// <returns>Whether something is being destroyed, and awaited.</returns>
    protected bool DestroyTile(PointI cell, Tile.DestroyAnimation anim, PointI to, bool unlock, bool forceTriggerBomb, bool compeletely)
    {
        var tile = Grid.GetTile(cell);
        var isDestroyed = false;
        if (tile != null && !Grid.IsLocked(cell, this))
        {
            if (tile is BombTile bombTile && !IsOwnToDestroy(bombTile, forceTriggerBomb)) return false;
            var life = tile.LifeNumber;
            isDestroyed = compeletely && tile.DestroyCompletely(this, DestroyType.Bomb, anim, cell, to) || tile.Destroy(this, DestroyType.Bomb, anim, cell, to);
            // One that vanished at once is in its pool already.
            isDestroyed &= life == tile.LifeNumber;
            if (isDestroyed) WaitTiles.Add(tile);
        }
        if (unlock) Unlock(cell);
        (destroyCellMsg.Cell, destroyCellMsg.TargetTile, destroyCellMsg.IsDestroyCompletely) = (cell, tile, compeletely);
        Dispatch(destroyCellMsg);
        return isDestroyed;
    }

    /// <summary>One wave after the other, the last ones only shaking. The cells stay locked until the bomb is over.</summary>
    /// <param name="lockDestroyedCell">Also those that were not locked beforehand.</param>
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

    /// <summary>Until the piece there has landed or finished its swap.</summary>
    protected IEnumerator Wait(PointI cell)
    {
        if (Grid.GetTile(cell) is not { } tile) yield break;
        // A destroyed piece may be back from its pool at once, as another.
        for (var life = tile.LifeNumber; tile.LifeNumber == life && !tile.IsKindOfIdleState();) yield return WaitFor.Update();
    }

    /// <summary>Draws the pieces on both sides of a path towards its origin.</summary>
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

    /// <summary>Sets other bombs off; only one that was set off for this explosion is destroyed by it.</summary>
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
