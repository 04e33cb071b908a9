namespace Varnok;

/// <summary>Small things that happen by themselves.</summary>
public class TownInteraction : Module;
