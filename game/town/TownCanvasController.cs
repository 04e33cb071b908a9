namespace Varnok;

/// <summary>The town's screen.</summary>
public class TownCanvasController : Module;
