namespace Varnok;

/// <summary>Banners over the board.</summary>
public class StageEffectCanvasController : Module;
