namespace Varnok;

/// <summary>Boosters that cost nothing for a while.</summary>
public class InfiniteBooster : Module;
