namespace Varnok;

/// <summary>Sits on the top node of an effect and lists the parts that take on a colour, such as that of the destroyed piece.</summary>
public class EffectTint : EngineComponent
{
    public List<ParticleSystem> Parts { get; set; } = [];

    /// <summary>Trails that start in the colour and fade out in it.</summary>
    public List<TrailRenderer> Trails { get; set; } = [];

    public void SetColor(Color color)
    {
        foreach (var part in Parts) part.StartColor = color;
        foreach (var trail in Trails) trail.Color = new(new(0, color), new(0.6f, color.WithAlpha(0.8f)), new(1, color.WithAlpha(0)));
    }
}
