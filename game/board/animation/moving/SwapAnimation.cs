using System.Collections;

namespace Varnok;

/// <summary>Lets a piece change places with a neighbour: one passes in front and grows, the other behind and shrinks.</summary>
public class SwapAnimation(Vector3 from, Vector3 toPosition, bool isUpper) : TileAnimation
{
    internal const string FX = "FX/Template/Fx_puzzle_switch_01";

    /// <summary>The way from the new place back to the old one.</summary>
    public Vector3 From { get; set; } = from;
    public Vector3 ToPosition { get; set; } = toPosition;
    public bool IsUpper { get; set; } = isUpper;

    protected override IEnumerator Start()
    {
        UseOffset = UseScale = true;
        var (oldPosition, largest) = (ToPosition + From, ScaleOf(IsUpper));
        var fx = FXPlayer.PlayOneShot(FX, oldPosition, 0.5f, AngleOf(From), "2DRoot");
        for (var phase = Phase(0.2f); !phase.IsIntervalOver;)
        {
            var rate = Easing.CubicInOut(phase.IntervalRate01);
            Offset = Between(From, Vector3.Zero, rate);
            Scale = Between(Vector3.One, largest, ThereAndBack(phase.IntervalRate01));
            fx?.SetPosition(Between(oldPosition, ToPosition, rate));
            yield return WaitFor.Update();
        }
    }

    internal static Vector3 ScaleOf(bool isUpper) => isUpper ? new(1.3f, 1.3f, 1) : new(0.7f, 0.7f, 1);

    /// <summary>The angle at which the tail of the effect, drawn to the right, points back to where the piece came from.</summary>
    internal static float AngleOf(Vector3 back) => back.Y > 0 ? 90 : back.Y < 0 ? 270 : back.X < 0 ? 180 : 0;
}
