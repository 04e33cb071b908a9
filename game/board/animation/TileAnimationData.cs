namespace Varnok;

/// <summary>How an animation spreads over its time: each curve blends one channel, from 0 to 1.</summary>
public class TileAnimationData : DataAsset
{
    public AnimationCurve OffsetCurve { get; set; } = new();
    public AnimationCurve RotationCurve { get; set; } = new();
    public AnimationCurve ScaleCurve { get; set; } = new();
}
