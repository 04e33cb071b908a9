namespace Varnok;

/// <summary>The map of all regions.</summary>
public class WorldMapModule : Module;
