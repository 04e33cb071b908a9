using System.Collections;

namespace Varnok;

/// <summary>An explosion that clears the cells around it and releases butterflies, without waiting for their hits.</summary>
public abstract class ButterflyLauncher : Bomb
{
    /// <summary>Seconds in which the bomb swells before the explosion.</summary>
    protected const float BURN_TIME = 0.5f;

    const float AFTER_TIME = 0.5f;

    static readonly Color lightColor = new(0.2f, 0.75f, 1);

    /// <summary>Destroys the first wave of cells and shakes the second.</summary>
    protected IEnumerator Burst(PointI[][] sequence, RangeI lightRange, float lightIntensity)
    {
        PlayBoomSound(1, 0);
        TriggerBoomHaptic(0);
        NotifyBursted();
        TileLight.Flash(Cell, lightColor, lightRange.min, lightRange.max, lifeTime: 0.8f, delay: 0.05f, lightIntensity);
        return DestroyTileSequential(
            sequence, destroySequenceLength: 1, effectSequenceLength: 1, Tile.DestroyAnimation.Fade, RoundBomb.WAVE_INTERVAL, lockDestroyedCell: false);
    }

    /// <summary>Clears the four cells beside the explosion, as for a single butterfly.</summary>
    protected IEnumerator BurstCross(float lightIntensity)
    {
        HoldFireCross("FX/Template/Fx_airplane_active");
        return Burst(CrossSequence, lightRange: new(1, 4), lightIntensity);
    }

    protected void ShowCharge() => FXPlayer.PlayOneShot("FX/Template/Fx_airplane_charge", Coordinates.CellToWorld(Cell), time: 0.7f, "2DRoot");

    protected IEnumerator Release(BombType carried)
    {
        new BombSpawner.SpawnButterfly().Dispatch(this, Cell, carried);
        yield return WaitFor.GameSeconds(AFTER_TIME);
    }
}
