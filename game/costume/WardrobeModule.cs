namespace Varnok;

/// <summary>Which costumes are owned, seen and worn.</summary>
public class WardrobeModule : Module;
