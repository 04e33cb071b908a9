namespace Varnok;

/// <summary>The title screen.</summary>
public class TitleCanvasController : Module;
