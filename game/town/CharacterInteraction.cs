namespace Varnok;

/// <summary>What characters do when they are tapped.</summary>
public class CharacterInteraction : Module;
