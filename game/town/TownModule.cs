namespace Varnok;

/// <summary>The region that is shown.</summary>
public class TownModule : Module;
