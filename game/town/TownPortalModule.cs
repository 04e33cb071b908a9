namespace Varnok;

/// <summary>Ways from one region to the next.</summary>
public class TownPortalModule : Module;
