namespace Varnok;

/// <summary>On the top node of an effect: which of its parts take the colour of what it is played for.</summary>
public class EffectTint : EngineComponent
{
    public List<ParticleSystem> Parts { get; set; } = [];

    /// <summary>They begin in the colour and fade out in it.</summary>
    public List<TrailRenderer> Trails { get; set; } = [];

    public void SetColor(Color color)
    {
        foreach (var part in Parts) part.StartColor = color;
        foreach (var trail in Trails) trail.Color = new(new(0, color), new(0.6f, color.WithAlpha(0.8f)), new(1, color.WithAlpha(0)));
    }
}
