namespace Varnok;

/// <summary>The light that one piece reflects. The default value means none.</summary>
/// <param name="LightDir">The direction in which the light travels, in the world; zero when the light is right above the piece.</param>
public readonly record struct Glint(Vector3 LightDir, Color Color, float Intensity, float Shininess)
{
    // The values that a full byte stands for. The shader Tile/SpriteNormal uses the same numbers.
    const float MOST_INTENSITY = 4, MOST_SHININESS = 8;

    /// <summary>The test light that circles around the pieces, with the values of <see cref="NormalMapOptions"/>.</summary>
    public static Glint Circling => new(
        Vector3.Normalize(new(MathF.Cos(Time.SinceStartup), MathF.Sin(Time.SinceStartup), 1)),
        new(NormalMapOptions.SpecularColorR, NormalMapOptions.SpecularColorG, NormalMapOptions.SpecularColorB),
        NormalMapOptions.SpecularIntensity, NormalMapOptions.SpecularShiness);

    /// <summary>Packs the glint into values for the corners of the piece, so that all lit pieces can be drawn in one call.</summary>
    public CornerValues ToCornerValues()
    {
        var direction = (LightDir + Vector3.One) / 2;
        return new(
            Color with { a = Intensity / MOST_INTENSITY },
            new Color(direction.X, direction.Y, direction.Z, Shininess / MOST_SHININESS));
    }
}
