namespace Varnok;

/// <summary>Moves and goals beside the board.</summary>
public class StageCanvasController : Module;
