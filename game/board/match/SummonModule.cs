namespace Varnok;

/// <summary>Brings pieces onto the board in mid-play.</summary>
public class SummonModule : Module;
