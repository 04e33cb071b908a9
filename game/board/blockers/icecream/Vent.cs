using System.Collections;

namespace Varnok;

/// <summary>The moving arrow at the edge of the board that shows where ice creams leave it.</summary>
public class Vent : ResettableEntity<PointI>
{
    // The arrow's distance from the middle of the cell and how far it moves, in world units.
    const float DISTANCE = 0.75f;
    const float TRAVEL = 0.2f;

    [Injection] readonly Gravity gravity = null!;
    [TemplatePool("Stage/Vent", "2DRoot/Stage")] Transform arrow = null!;
    [Managed] Chore? tweenChore;

    public PointI Cell { get; private set; }

    protected override bool OnSetup(PointI cell)
    {
        Cell = cell;
        var dir = gravity.GetGravityDir(cell);
        arrow.LocalRotation = EngineMath.Euler(0, 0, float.RadiansToDegrees(MathF.Atan2(dir.x, dir.y)));
        tweenChore = Chore.Execute(TweenChore(new(dir.x, -dir.y, 0)));
        return true;
    }

    protected override void OnCleanup() => arrow.LocalRotation = Quaternion.Identity;

    IEnumerator TweenChore(Vector3 tweenDir)
    {
        var basePosition = Coordinates.CellToWorld(Cell) + tweenDir * DISTANCE;
        for (var time = 0f; ; time = (time + Time.Delta) % 1)
        {
            arrow.LocalPosition = basePosition + tweenDir * TRAVEL * Easing.QuadIn(2 * EngineMath.PingPong(time, 0.5f));
            yield return WaitFor.Update();
        }
    }
}
