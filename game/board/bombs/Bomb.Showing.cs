using System.Collections;

namespace Varnok;

// The part of an explosion that shows effects. Those that are still held end with the explosion.
public abstract partial class Bomb
{
    protected const string MARK_FX = "FX/Template/Fx_cube_mark";
    const string LASER_FX = "FX/Template/Fx_cube_laser_01";
    const float LASER_AFTERGLOW = 0.5f, FIRE_CROSS_SCALE = 1.15f;

    /// <summary>The colour of beams that bring something new; beams that clear a colour have that colour.</summary>
    protected static readonly Color GoldenBeam = new Color32(255, 201, 74);

    static readonly (string Name, PointI Side)[] fireArms =
        [("up_fire", PointI.Top), ("right_fire", PointI.Right), ("down_fire", PointI.Bottom), ("left_fire", PointI.Left)];

    readonly List<FXPlayer> heldEffects = [];

    /// <summary>Shows an effect on a cell until it is released.</summary>
    protected FXPlayer HoldEffect([Names(NameKind.Template)] string name, PointI at, float scale = 1)
    {
        var player = FXPlayer.Spawn(name, Coordinates.CellToWorld(at), angle: 0, scale, "2DRoot");
        heldEffects.Add(player);
        player.Run();
        return player;
    }

    /// <param name="afterglow">For how many seconds the effect is still shown.</param>
    protected void ReleaseEffect(FXPlayer player, float afterglow = 0)
    {
        heldEffects.Remove(player);
        if (afterglow > 0) player.Despawn(afterglow);
        else player.Cleanup();
    }

    /// <summary>Shows an effect with four arms, without those that point outside the board.</summary>
    protected FXPlayer HoldFireCross([Names(NameKind.Template)] string name)
    {
        var player = HoldEffect(name, Cell, FIRE_CROSS_SCALE);
        foreach (var (arm, side) in fireArms) ShowPart(player, arm, !StageData.IsBlocked(Cell + side));
        return player;
    }

    protected static void ShowPart(FXPlayer player, string part, bool isShown) => player.Fx?.FindChildByName<Transform>(part)?.Node.SetActive(isShown);

    /// <summary>Sends a beam from the explosion to a cell, and ends when it has arrived.</summary>
    protected IEnumerator ShootLaser(PointI target, Color color, float baseTime, float secondsPerUnit)
    {
        var (from, to) = (Coordinates.CellToWorld(Cell), Coordinates.CellToWorld(target));
        var laser = HoldEffect(LASER_FX, Cell);
        laser.SetColor(color);
        yield return Slide(laser, from, to, baseTime + Vector3.Distance(from, to) * secondsPerUnit);
        ReleaseEffect(laser, LASER_AFTERGLOW);
    }

    protected static IEnumerator Slide(FXPlayer player, Vector3 from, Vector3 to, float seconds)
    {
        for (var time = TimeTracker.Create(seconds, ClockType.EngineFrameTime); !time.IsIntervalOver;)
        {
            player.SetPosition(Vector3.Lerp(from, to, time.IntervalRate));
            yield return WaitFor.Update();
        }
        player.SetPosition(to);
    }

    void ReleaseEffects()
    {
        foreach (var player in heldEffects) player.Cleanup();
        heldEffects.Clear();
    }
}
