namespace Varnok;

/// <summary>The developers' menu.</summary>
public class DebugMenuCanvasController : Module;
