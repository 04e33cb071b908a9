using System.Collections;

namespace Varnok;

/// <summary>Draws the piece into another cell, where a bomb appears.</summary>
public class FocusOutAnimation(Vector3 to, Vector3 position, bool playFx) : TileDestroyAnimation
{
    const float STRETCH = 0.5f;

    /// <summary>The way to the other cell.</summary>
    public Vector3 To { get; set; } = to;

    /// <summary>The position of the effect.</summary>
    public Vector3 Position { get; set; } = position;
    public bool PlayFx { get; set; } = playFx;

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = UseAlpha = true;
        if (PlayFx) FXPlayer.PlayOneShot("FX/Template/Fx_item_creat_01", Position, 0.5f, "2DRoot");
        for (var phase = Phase(0.3f); !phase.IsIntervalOver;)
        {
            var way = Easing.CubicOut(phase.IntervalRate01);
            Offset = To * way;
            Scale = Between(Vector3.One, Stretched(To, STRETCH), way);
            Alpha = 1 - Easing.SineOut(phase.IntervalRate01);
            yield return WaitFor.Update();
        }
    }
}
