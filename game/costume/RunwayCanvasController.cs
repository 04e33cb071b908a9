namespace Varnok;

/// <summary>The runway screen.</summary>
public class RunwayCanvasController : Module;
