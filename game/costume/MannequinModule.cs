namespace Varnok;

/// <summary>Mannequins in the showroom.</summary>
public class MannequinModule : Module;
