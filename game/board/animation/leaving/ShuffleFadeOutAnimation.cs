using System.Collections;

namespace Varnok;

/// <summary>Fades the piece out before a shuffle moves it to another cell.</summary>
public class ShuffleFadeOutAnimation : TileDestroyAnimation
{
    protected override IEnumerator Start()
    {
        UseAlpha = true;
        for (var phase = Phase(0.5f); !phase.IsIntervalOver;)
        {
            Alpha = 1 - Easing.SineOut(phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
