using System.Collections;

namespace Varnok;

/// <summary>Moves the piece to the other cell and back, because nothing matched there.</summary>
public class SwapFailAnimation(Vector3 to, Vector3 toPosition, bool isUpper) : TileAnimation
{
    FXPlayer? fx;

    /// <summary>The way to the other cell.</summary>
    public Vector3 To { get; set; } = to;

    /// <summary>The position at which the piece stands.</summary>
    public Vector3 ToPosition { get; set; } = toPosition;
    public bool IsUpper { get; set; } = isUpper;

    public override void CleanUp()
    {
        fx?.Cleanup();
        fx = null;
    }

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = true;
        var (otherPosition, largest, angle) = (ToPosition + To, SwapAnimation.ScaleOf(IsUpper), SwapAnimation.AngleOf(To));
        var effect = fx = FXPlayer.Spawn(SwapAnimation.FX, otherPosition, angle, "2DRoot");
        effect.Run();
        for (var phase = Phase(0.4f); !phase.IsIntervalOver;)
        {
            var rate = phase.IntervalRate01;
            var away = Easing.CubicInOut(ThereAndBack(rate));
            Offset = To * away;
            Scale = Between(Vector3.One, largest, ThereAndBack(2 * rate));
            effect.SetPosition(Between(otherPosition, ToPosition, away));
            if (rate > 0.5f && fx != null)
            {
                effect.Stop();
                effect.Rotate(angle + 180);
                effect.RunAndDespawn(0.5f);
                // The effect now ends by itself and must not be cleaned up again.
                fx = null;
            }
            yield return WaitFor.Update();
        }
    }
}
