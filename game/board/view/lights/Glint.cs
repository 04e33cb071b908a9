namespace Varnok;

/// <summary>What one piece reflects of a light. The default is darkness.</summary>
/// <param name="LightDir">The way the light travels, in the world; zero right under it.</param>
public readonly record struct Glint(Vector3 LightDir, Color Color, float Intensity, float Shininess)
{
    // What a full byte stands for; the shader Tile/SpriteNormal has the same numbers.
    const float MOST_INTENSITY = 4, MOST_SHININESS = 8;

    /// <summary>The test light of <see cref="NormalMapOptions"/>.</summary>
    public static Glint Circling => new(
        Vector3.Normalize(new(MathF.Cos(Time.SinceStartup), MathF.Sin(Time.SinceStartup), 1)),
        new(NormalMapOptions.SpecularColorR, NormalMapOptions.SpecularColorG, NormalMapOptions.SpecularColorB),
        NormalMapOptions.SpecularIntensity, NormalMapOptions.SpecularShiness);

    /// <summary>In this form the glint travels with the piece's corners, so that all lit pieces share a draw call.</summary>
    public CornerValues ToCornerValues()
    {
        var direction = (LightDir + Vector3.One) / 2;
        return new(
            Color with { a = Intensity / MOST_INTENSITY },
            new Color(direction.X, direction.Y, direction.Z, Shininess / MOST_SHININESS));
    }
}
