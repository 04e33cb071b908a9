namespace Engine;

/// <summary>A colour drawn between two ends each time it is asked for.</summary>
public struct ColorRange(Color min, Color max)
{
    public Color Min = min, Max = max;

    public static implicit operator ColorRange(Color value) => new(value, value);
    public readonly Color At(float t) => Color.Lerp(Min, Max, t);
}
