namespace Varnok;

/// <summary>Shows the log on the screen.</summary>
public class LogCanvasController : Module;
