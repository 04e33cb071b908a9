using System.Collections;

namespace Varnok;

/// <summary>The explosion of the scissors, which cut the whole row of a cell, then its whole column.</summary>
public class ScissorsBomb : Bomb, IPoolableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell, "ScissorsHit");
    }

    /// <summary>Locks nothing, because each cut locks its cells itself.</summary>
    protected override void OnBeforeExecute() { }

    protected override IEnumerator OnExecuting()
    {
        TileLight.Flash(Cell, Color.White, minRange: 2, maxRange: 4, lifeTime: 0.5f, delay: 0, intensity: 0.9f);
        FXPlayer.PlayOneShot("FX/Template/Fx_scissors_active", Coordinates.CellToWorld(Cell), time: 1, angle: 0, scale: 1.5f, "2DRoot");
        NotifyBursted();
        PlayBoomSound(volume: 1, delay: 0);
        TriggerBoomHaptic(delay: 0);
        yield return WaitFor.GameSeconds(0.5f);

        var area = Grid.ActiveArea;
        Cut(new(area.left - 1, Cell.y), PointI.Right, "FX/Template/Fx_scissors_01", new(area.Center.x, Cell.y));
        yield return WaitFor.GameSeconds(0.5f);

        Cut(new(Cell.x, area.top - 1), PointI.Bottom, "FX/Template/Fx_scissors_02", new(Cell.x, area.Center.y));
        yield return WaitFor.GameSeconds(1);
    }

    void Cut(PointI start, PointI direction, [Names(NameKind.Template)] string fxName, PointI fxOrigin)
    {
        // The name and place are set in time, because the cut starts with the next update.
        var cut = Bomb<ScissorsStraightBomb>.Spawn(this, start, direction, DeployOrderAtStart);
        cut.FxName = fxName;
        cut.FxOrigin = fxOrigin;
    }
}
