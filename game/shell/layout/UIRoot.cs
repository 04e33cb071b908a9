namespace Varnok;

/// <summary>Sits on the root of the interface and sends a message when its size changes, as with the window.</summary>
public class UIRoot : UIComponent, IRebuildListener
{
    /// <summary>Sent before the next layout after a change of size.</summary>
    public class Changed : MessageBase
    {
        public Vector2 Size;
    }

    public void OnBeforeLayout() => new Changed { Size = RectTr.Rect.Size }.Dispatch();

    protected override void OnRectChanged() => Canvas.CallBeforeLayout(this);
}
