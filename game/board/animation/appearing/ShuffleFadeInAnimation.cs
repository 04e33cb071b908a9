using System.Collections;

namespace Varnok;

/// <summary>A shuffled piece shows where it is now.</summary>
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
