namespace Varnok;

/// <summary>The counters at the top of the screen.</summary>
public partial class PlayerStatus : Module;
