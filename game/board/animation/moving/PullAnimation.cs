/*
 * Offset, turn and growth each follow a curve of their own over Duration, all scaled by Distance.
 * The instance is reusable, so To, Distance and Duration must be right before each run.
 */
using System.Collections;

namespace Varnok;

/// <summary>Pulls the piece towards an explosion or pushes it away, and back.</summary>
public class PullAnimation : TileAnimation
{
    const float DEGREES = 50, GROWTH = 0.6f;

    static TileAnimationData? data;

    public Vector3 To { get; set; }
    public float Distance { get; set; }
    public float Duration { get; set; }
    public override bool IsReusable => true;

    protected override IEnumerator Start()
    {
        UseOffset = UseRotation = UseScale = true;
        // The first run loads the curves for all instances; without the asset, default data takes
        // their place.
        if (!data) data = Resources.Load<TileAnimationData>("Tile/AnimationData/PullAnimationData") ?? new();
        var direction = Direction(To);
        for (var phase = Phase(Duration); !phase.IsIntervalOver;)
        {
            var rate = phase.IntervalRate01;
            Offset = direction * (Distance * data!.OffsetCurve.Evaluate(rate));
            // The turn goes against the horizontal direction: X = 1, Distance 0.5 and a curve
            // value of 1 give -25 degrees.
            Rotation = Turned(-direction.X * DEGREES * Distance * data.RotationCurve.Evaluate(rate));
            Scale = Uniform(1, 1 + GROWTH * Distance, data.ScaleCurve.Evaluate(rate));
            yield return WaitFor.Update();
        }
    }
}
