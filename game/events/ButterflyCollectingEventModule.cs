namespace Varnok;

/// <summary>The butterfly hunt with its ranking.</summary>
public class ButterflyCollectingEventModule : Module;
