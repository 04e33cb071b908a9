/*
 * Setup stores the option, from which Update works out the brightness by age until the life time
 * is over.
 */
namespace Varnok;

/// <summary>The flash of an explosion, which ends by itself.</summary>
public class FlashTileLight : TileLight
{
    Option option;

    public readonly record struct Option(Vector2 Position, Color Color, RangeI Range, float LifeTime, float Delay, float Intensity);

    public bool Setup(Option option)
    {
        BeginSetup();
        this.option = option;
        return EndSetup(option.Position, option.Color, option.Range, option.Delay);
    }

    public override void Update()
    {
        // With a life time of 1, it rises until 0.2, holds until 0.6 and fades until 1.
        SpecularIntensity = option.Intensity * Flare(option.LifeTime, riseShare: 0.2f, fallShare: 0.4f);
        if (Age >= option.LifeTime) Cleanup();
    }
}
