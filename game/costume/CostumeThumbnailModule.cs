namespace Varnok;

/// <summary>Draws costumes small.</summary>
public class CostumeThumbnailModule : Module;
