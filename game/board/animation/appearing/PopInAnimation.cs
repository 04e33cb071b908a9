using System.Collections;

namespace Varnok;

/// <summary>Lets a new piece grow out of nothing, slightly too large at first.</summary>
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
