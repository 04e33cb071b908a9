namespace Varnok;

/// <summary>The developers' menu.</summary>
public class DebugMenuCanvasController : Module
{
    public class CloseCall : MessageBase;
}
