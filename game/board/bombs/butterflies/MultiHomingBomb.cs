/*
 * Plays the combo as a fixed timeline: both pieces are consumed, the charge burns for BURN_TIME,
 * the steps of sequence burst, and only then are the butterflies dispatched, without waiting for
 * their flight.
 */
using System.Collections;

namespace Varnok;

/// <summary>The explosion of two butterfly bombs: clears the cells around it and releases three butterflies.</summary>
public class MultiHomingBomb : ButterflyLauncher, IPoolableEntity<PointI, PointI>
{
    const int BUTTERFLIES = 3;
    const float ANGLE_BETWEEN = 2.0923009f;

    /// <summary>
    /// The end of the range is exclusive, so this takes the entries at indices 1 and 2 of the round
    /// bomb's sequence.
    /// </summary>
    static readonly PointI[][] sequence = RoundBomb.Sequence[1..3];

    PointI other;

    public bool Setup(PointI cell, PointI otherCell)
    {
        BeginSetup();
        other = otherCell;
        return EndSetup(cell, "ButterflyCombo");
    }

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        AddDestroyableUsedBomb(other);
        Lock(Cell);
    }

    protected override IEnumerator OnExecuting()
    {
        DestroyTile(Cell, Tile.DestroyAnimation.Fade, unlock: false);
        Swallow(other);
        ShowCharge();
        yield return WaitFor.GameSeconds(BURN_TIME);

        FXPlayer.PlayOneShot("FX/Template/Fx_butterfly_butterfly_01", Coordinates.CellToWorld(Cell), time: 2, angle: 0, scale: 1.2f, "2DRoot");
        yield return Burst(sequence, lightRange: new(2, 5), lightIntensity: 0.9f);
        // One random start turns the whole fan: a start of 1 gives angles of about 1, 3.09 and
        // 5.18 radians.
        var angle = EngineRandom.Range(0, MathF.Tau);
        for (var i = 0; i < BUTTERFLIES; i++) new BombSpawner.SpawnAngledButterfly().Dispatch(this, Cell, angle + i * ANGLE_BETWEEN);
    }
}
