namespace Varnok;

/// <summary>On the top node of an effect: which of its parts take the colour of what it is played for.</summary>
public class EffectTint : EngineComponent
{
    public List<ParticleSystem> Parts { get; set; } = [];

    public void SetColor(Color color)
    {
        foreach (var part in Parts) part.StartColor = color;
    }
}
