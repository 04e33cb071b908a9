namespace Varnok;

/// <summary>Lets developers choose a stage.</summary>
public class StageSelectionCanvasController : Module;
