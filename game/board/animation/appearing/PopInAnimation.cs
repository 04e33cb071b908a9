using System.Collections;

namespace Varnok;

/// <summary>Out of nothing, with a little swing.</summary>
public class PopInAnimation : TileAnimation
{
    protected override IEnumerator Start()
    {
        UseScale = UseAlpha = true;
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            Alpha = Easing.BackOut(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
