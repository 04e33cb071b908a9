namespace Varnok;

/// <summary>The menu of a running stage.</summary>
public class StageMenuCanvasController : Module;
