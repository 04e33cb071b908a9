using System.Collections;

namespace Varnok;

public class FadeInAnimation : TileDestroyAnimation
{
    public FadeInAnimation(bool useScale) => UseScale = useScale;

    protected override IEnumerator Start()
    {
        UseAlpha = true;
        for (var phase = Phase(0.1f); !phase.IsIntervalOver;)
        {
            Alpha = Easing.BackOut(phase.IntervalRate01);
            Scale = new(Alpha);
            yield return WaitFor.Update();
        }
    }
}
