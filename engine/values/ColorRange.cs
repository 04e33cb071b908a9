namespace Engine;

/// <summary>A range of colours, from which code picks a new one each time.</summary>
public struct ColorRange(Color min, Color max)
{
    public Color Min = min, Max = max;

    public static implicit operator ColorRange(Color value) => new(value, value);
    public readonly Color At(float t) => Color.Lerp(Min, Max, t);
}
