namespace Varnok;

/// <summary>Small things that happen by themselves.</summary>
public class TownInteraction : Module
{
    /// <summary>Whether one of the interaction's scripts began. None can be played yet.</summary>
    public bool PlayRandom(string townInteractionId) => false;
}
