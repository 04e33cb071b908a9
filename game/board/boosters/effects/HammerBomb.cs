using System.Collections;

namespace Varnok;

/// <summary>The explosion of the hammer, which clears as much as a round bomb.</summary>
public class HammerBomb : Bomb, IPoolableEntity<PointI>
{
    /// <summary>How long the hammer swings, so that it lands when the last ring is cleared and the bang is heard.</summary>
    const float SWING_TIME = RoundBomb.DESTROY_WAVES * RoundBomb.WAVE_INTERVAL;

    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, "BombExplosion");
    }

    protected override void OnBeforeExecute() => LockSequenceCells(RoundBomb.Sequence, RoundBomb.LOCKED_WAVES);

    protected override IEnumerator OnExecuting()
    {
        var pos = Coordinates.CellToWorld(Cell);
        yield return Wait(Cell);
        TileLight.Flash(Cell, RoundBomb.LightColor, minRange: 3, maxRange: 5, lifeTime: 1, delay: 0.05f, intensity: 1.9f);
        FXPlayer.PlayOneShot("FX/Template/Fx_hammer_swing", pos, SWING_TIME, angle: 0, scale: 2, "2DRoot");
        yield return DestroyTileSequential(
            RoundBomb.Sequence, RoundBomb.DESTROY_WAVES, effectSequenceLength: 0, Tile.DestroyAnimation.Fade, RoundBomb.WAVE_INTERVAL,
            skipPullEffect: true);

        FXPlayer.PlayOneShot("FX/Template/Fx_hammer_active", pos, time: 1.5f, angle: 0, scale: 2, "2DRoot");
        NotifyBursted();
        PlayBoomSound(volume: 1, delay: 0);
        TriggerBoomHaptic(delay: 0);
        if (Grid.GetTile(Cell) is BombTile) yield return WaitFor.GameSeconds(0.3f);
    }
}
