namespace Varnok;

/// <summary>Shows how hard the stage is at the moment.</summary>
public class DifficultyDebugCanvasController : Module;
