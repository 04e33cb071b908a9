namespace Engine;

/// <summary>A number drawn between two ends each time it is asked for.</summary>
public struct FloatRange(float min, float max)
{
    public float Min = min, Max = max;

    public static implicit operator FloatRange(float value) => new(value, value);
    public readonly float At(float t) => Min + (Max - Min) * t;
}
