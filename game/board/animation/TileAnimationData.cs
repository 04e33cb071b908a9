namespace Varnok;

/// <summary>Curves that say how far an animation has moved, turned and scaled a piece at each moment, from 0 to 1.</summary>
public class TileAnimationData : DataAsset
{
    public AnimationCurve OffsetCurve { get; set; } = new();
    public AnimationCurve RotationCurve { get; set; } = new();
    public AnimationCurve ScaleCurve { get; set; } = new();
}
