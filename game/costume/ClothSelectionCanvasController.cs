namespace Varnok;

/// <summary>The choice of clothes that a scene offers. It has to be there before any scene plays: the scene waits for its answer.</summary>
public class ClothSelectionCanvasController : Module;
