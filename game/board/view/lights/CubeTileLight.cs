/*
 * Setup keeps the life time; Update then derives the brightness from the age, while GlintAt asks
 * ColorTowards for a hue by direction and time.
 */
namespace Varnok;

/// <summary>A wheel of coloured light that turns around a cube and ends by itself.</summary>
public class CubeTileLight : TileLight
{
    const float TURNS_A_SECOND = 2;

    /// <summary>
    /// The first and last colours match, so no seam shows where the turn wraps from 1 to 0.
    /// </summary>
    static readonly Gradient wheel = new(
        new(0, new Color32(246, 18, 0, 255)), new(0.16f, new Color32(65, 255, 0, 255)), new(0.32f, new Color32(255, 213, 22, 255)),
        new(0.48f, new Color32(0, 90, 255, 255)), new(0.64f, new Color32(0, 222, 255, 255)), new(0.8f, new Color32(255, 67, 221, 255)),
        new(1, new Color32(246, 18, 0, 255)));

    float lifeTime;

    public readonly record struct Option(Vector2 Position, RangeI Range, float LifeTime, float Delay);

    public bool Setup(Option option)
    {
        BeginSetup();
        lifeTime = option.LifeTime;
        return EndSetup(option.Position, Color.White, option.Range, option.Delay);
    }

    public override void Update()
    {
        SpecularIntensity = Flare(lifeTime, riseShare: 0.2f, fallShare: 0.2f);
        if (Age >= lifeTime) Cleanup();
    }

    protected override Color ColorTowards(Vector2 direction)
    {
        // Atan2 yields -0.5 to 0.5 turns; adding 1 keeps the remainder from going negative: left,
        // (-1, 0), gives -0.25, hence 0.75.
        var clockwiseFromTop = MathF.Atan2(direction.X, direction.Y) / MathF.Tau + 1;
        return wheel.Evaluate((Time.Now * TURNS_A_SECOND + clockwiseFromTop) % 1);
    }
}
