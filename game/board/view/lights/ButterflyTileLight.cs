namespace Varnok;

/// <summary>The light that a butterfly carries. It is set up again for each flight, which also ends what is left of the last one.</summary>
public class ButterflyTileLight : TileLight
{
    const float FADE_TIME = 0.1f;

    float intensity, offAge;

    public readonly record struct Option(Vector2 Position, Color Color, RangeI Range, float Intensity);

    public bool Setup(Option option)
    {
        BeginSetup();
        intensity = option.Intensity;
        offAge = float.PositiveInfinity;
        return EndSetup(option.Position, option.Color, option.Range);
    }

    public void UpdatePosition(Vector2 cellPos)
    {
        if (IsInitialized) Position = cellPos;
    }

    /// <summary>Lets the light fade out and end; a light that has only just appeared rises first.</summary>
    public void TurnOff() => offAge = Math.Min(offAge, Math.Max(Age, FADE_TIME));

    public override void Update()
    {
        SpecularIntensity = intensity * Easing.BackOut(Rate(Age, FADE_TIME)) * (1 - Easing.BackOut(Rate(Age - offAge, FADE_TIME)));
        if (Age >= offAge + FADE_TIME) Cleanup();
    }
}
