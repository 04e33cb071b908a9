/*
 * Reuses the sequence of CubeBomb.OnExecuting and replaces its steps Awake, AddMarker and Take.
 * Setup picks the colour, the base collects the matching cells in TargetCells, and AddMarker swaps
 * each piece for a bomb once its beam has flown. The base waits for the markers before it walks
 * TargetCells and calls Take, so a cell that is to be spared must leave the list before then.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of a cube with another bomb: turns the most frequent colour into such bombs and sets them all off.</summary>
public class CombinedCubeBomb : CubeBomb, IPoolableEntity<PointI, PointI, BombType>
{
    PointI other;
    BombType combinedBombType;

    public bool Setup(PointI cell, PointI otherCell, BombType bombType)
    {
        BeginSetup();
        other = otherCell;
        combinedBombType = bombType;
        TileColor = PickMostColor();
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(other);
        Lock(other);
        base.OnBeforeExecute();
    }

    protected override IEnumerator Awake()
    {
        Grid.GetTile<BombTile>(Cell)?.SetLevel(1);
        Grid.GetTile<BombTile>(other)?.SetLevel(1);
        Swallow(other);
        var power = ShowPower(scale: 0.8f);
        // Swells the effect from scale 1 to 1.2 over WAKING_TIME; the line after the loop then
        // jumps to 1.3.
        for (var time = TimeTracker.Create(WAKING_TIME, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            power?.SetScale(1 + 0.2f * Easing.QuadOut(time.IntervalRate));
            yield return WaitFor.Update();
        }
        power?.SetScale(1.3f);
    }

    protected override IEnumerator AddMarker(PointI cell, float delay)
    {
        yield return Aim(cell, delay, GoldenBeam);
        if (Grid.GetTile(cell) is not { } tile)
        {
            EngineConsole.Info($"타일이 없으면 안된다 {cell}");
            yield break;
        }
        DestroyTile(cell, Tile.DestroyAnimation.Fade, unlock: false);
        // The piece was read before the hit, so this tests what the beam struck. An overlay piece
        // gets no bomb, and its cell is dropped so that Take skips it.
        if (tile is OverlayTile)
        {
            TargetCells.Remove(cell);
            yield break;
        }
        ShowChange(cell);
        yield return Wait(cell);
        // If something still fills the cell, no bomb is placed, but the cell stays in TargetCells
        // and Take hits it later.
        if (!Grid.IsEmpty(cell)) yield break;

        HapticModule.TriggerHaptic(HapticType.DeployBomb, 0);
        BombTile.Spawn(DrawBombType()).Deploy(cell);
        yield return Wait(cell);
        Mark(cell);
    }

    /// <summary>Sets off the new bomb. It came after this explosion began and would be spared unless it is forced.</summary>
    protected override void Take(PointI cell) => DestroyTile(cell, Tile.DestroyAnimation.Fade, unlock: true, forceTriggerBomb: true);

    /// <summary>
    /// Drawn anew for each cell, so either rocket type gives a random mix of both directions.
    /// </summary>
    BombType DrawBombType() =>
        combinedBombType is not (BombType.Horizontal or BombType.Vertical) ? combinedBombType
        : RandomEx.CoinToss() ? BombType.Horizontal
        : BombType.Vertical;
}
