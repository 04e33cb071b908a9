namespace Varnok;

/// <summary>The light of a glowing bulb. It flickers slowly until its owner cleans it up.</summary>
public class BulbTileLight : TileLight
{
    const float RISE_TIME = 0.1f, HOLD_TIME = 1;

    // The current flicker goes from one intensity to another, between two ages of the light.
    float from, to, flickerStart, flickerEnd;

    public readonly record struct Option(Vector2 Position, Color Color, RangeI Range);

    public bool Setup(Option option)
    {
        BeginSetup();
        from = to = 1;
        flickerStart = RISE_TIME;
        flickerEnd = RISE_TIME + HOLD_TIME;
        return EndSetup(option.Position, option.Color, option.Range);
    }

    public override void Update()
    {
        if (Age >= flickerEnd) BeginFlicker();
        SpecularIntensity = Age < RISE_TIME
            ? Easing.BackOut(Rate(Age, RISE_TIME))
            : float.Lerp(from, to, Easing.CircIn(Rate(Age - flickerStart, flickerEnd - flickerStart)));
    }

    void BeginFlicker()
    {
        flickerStart = Age;
        flickerEnd = Age + EngineRandom.ForLooks.Range(2, 4);
        from = to;
        to = EngineRandom.ForLooks.Range(0.3f, 1);
    }
}
