namespace Varnok;

/// <summary>The place for what brings pieces onto the board in mid-play; no piece summons yet.</summary>
public class SummonModule : Module;
