namespace Varnok;

/// <summary>The runway screen.</summary>
public class RunwayCanvasController : Module
{
    public bool IsVisible => false;
}
