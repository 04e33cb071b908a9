namespace Engine;

/// <summary>A range of numbers, from which code picks a new one each time.</summary>
public struct FloatRange(float min, float max)
{
    public float Min = min, Max = max;

    public static implicit operator FloatRange(float value) => new(value, value);
    public readonly float At(float t) => Min + (Max - Min) * t;
}
