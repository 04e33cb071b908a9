namespace Varnok;

/// <summary>What Escape closes.</summary>
public class BackKeyModule : Module;
