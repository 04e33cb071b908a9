namespace Varnok;

/// <summary>The loading screen.</summary>
public class LoadingCanvasController : Module;
