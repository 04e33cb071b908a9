using System.Collections;

namespace Varnok;

/// <summary>Repeats a short movement, made twice, and a pause. When stopped, it still finishes its current turn.</summary>
public abstract class IntervalAnimation(float length, float interval) : LoopAnimation
{
    protected override IEnumerator OnStart()
    {
        yield return WaitFor.GameSeconds(0.1f);
        Begin();
        while (IsLooping)
        {
            for (var phase = Phase(length); !phase.IsIntervalOver;)
            {
                Apply(Easing.QuadInOut(TwiceThereAndBack(phase.IntervalRate01)));
                yield return WaitFor.Update();
            }
            yield return WaitFor.GameSeconds(interval);
        }
    }

    protected abstract void Begin();
    protected abstract void Apply(float rate);
}

/// <summary>Lets a butterfly beat its wings.</summary>
public class FlutteringAnimation(float length, float interval) : IntervalAnimation(length, interval)
{
    static readonly Vector3 closed = new(0.85f, 1, 1);

    protected override void Begin() => UseScale = true;
    protected override void Apply(float rate) => Scale = Between(Vector3.One, closed, rate);
}

/// <summary>Lets a colour cube turn from side to side, as if it looked about.</summary>
public class SnoopingAnimation(float angle, float length, float interval) : IntervalAnimation(length, interval)
{
    protected override void Begin() => UseRotation = true;
    protected override void Apply(float rate) => Rotation = Turned(angle * rate);
}
