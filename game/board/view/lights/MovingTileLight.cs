namespace Varnok;

/// <summary>A light that moves in a straight line and ends by itself.</summary>
public class MovingTileLight : TileLight
{
    const float LONGEST_FADE = 0.02f;

    Option option;

    /// <param name="Speed">How many times the light covers the distance of <paramref name="Dir"/> in a second.</param>
    public readonly record struct Option(
        Vector2 From, Vector2 Dir, float Speed, Color Color, RangeI Range, float LifeTime, float Delay, float Intensity);

    public bool Setup(Option option)
    {
        BeginSetup();
        this.option = option;
        return EndSetup(option.From, option.Color, option.Range, option.Delay);
    }

    public override void Update()
    {
        if (Age < 0) return;
        var fade = Math.Min(option.LifeTime / 2, LONGEST_FADE);
        Position = option.From + option.Dir * Age * option.Speed;
        SpecularIntensity = option.Intensity * Rate(Age, fade) * (1 - Rate(Age - (option.LifeTime - fade), fade));
        if (Age >= option.LifeTime) Cleanup();
    }
}
