using System.Collections;

namespace Varnok;

/// <summary>Lets a piece that falls sideways lean in its direction, then stand upright again.</summary>
public class TiltAnimation(float angle) : TileAnimation
{
    public float Angle { get; private set; } = angle;

    /// <summary>The angle at which the piece leans now, in degrees.</summary>
    public float CurrentAngle { get; private set; }

    /// <summary>Leans the piece further if it leans to that side already, else over to the other side.</summary>
    public void Tilt(float angle)
    {
        Angle = Angle > 0 == angle > 0 ? CurrentAngle + angle : angle;
        Reset();
        Execute();
    }

    protected override IEnumerator Start()
    {
        UseRotation = true;
        var from = CurrentAngle;
        for (var phase = Phase(0.15f); !phase.IsIntervalOver;)
        {
            Lean(EngineMath.LerpAngle(from, Angle, Easing.CubicIn(phase.IntervalRate01)));
            yield return WaitFor.Update();
        }
        from = CurrentAngle;
        for (var phase = Phase(0.4f); !phase.IsIntervalOver;)
        {
            Lean(EngineMath.LerpAngle(from, 0, Easing.BackOut(phase.IntervalRate01)));
            yield return WaitFor.Update();
        }
    }

    void Lean(float angle)
    {
        CurrentAngle = angle;
        Rotation = Turned(angle);
    }
}
