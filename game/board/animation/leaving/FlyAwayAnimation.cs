using System.Collections;

namespace Varnok;

/// <summary>Lets the piece fly towards the player, growing and spinning, as when the whole board is cleared.</summary>
public class FlyAwayAnimation(Vector3 to) : TileDestroyAnimation
{
    const float GROWTH = 4, DEGREES = 720;

    public Vector3 To { get; set; } = to;

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = UseRotation = true;
        for (var phase = Phase(1.5f); !phase.IsIntervalOver;)
        {
            var way = Easing.SineIn(phase.IntervalRate01);
            Offset = To * way;
            Scale = new(1 + GROWTH * way);
            Rotation = Turned(Easing.QuadIn(phase.IntervalRate01) * DEGREES);
            yield return WaitFor.Update();
        }
    }
}
