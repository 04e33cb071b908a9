namespace Engine;

/// <summary>A colour at a place between 0 and 1.</summary>
public record struct GradientKey(float Time, Color Color);

/// <summary>Colours along a line from 0 to 1; beyond 1 they begin anew.</summary>
public sealed class Gradient(params GradientKey[] keys)
{
    public IReadOnlyList<GradientKey> Keys => keys;

    public Color Evaluate(float time)
    {
        if (keys.Length == 0) return Color.White;
        if (time > 1) time -= MathF.Floor(time);
        if (time <= keys[0].Time) return keys[0].Color;
        for (var i = 1; i < keys.Length; i++)
            if (time < keys[i].Time)
                return Color.Lerp(keys[i - 1].Color, keys[i].Color, (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time));
        return keys[^1].Color;
    }
}
