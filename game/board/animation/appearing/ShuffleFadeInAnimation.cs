using System.Collections;

namespace Varnok;

/// <summary>Fades a shuffled piece in at its new cell.</summary>
public class ShuffleFadeInAnimation : TileDestroyAnimation
{
    protected override IEnumerator Start()
    {
        UseAlpha = true;
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            Alpha = Easing.SineIn(phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
