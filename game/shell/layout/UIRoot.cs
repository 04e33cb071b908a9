namespace Varnok;

/// <summary>On the root of the interface: tells when the window has another size.</summary>
public class UIRoot : UIComponent, IRebuildListener
{
    /// <summary>Once for each rebuild after a change.</summary>
    public class Changed : MessageBase
    {
        public Vector2 Size;
    }

    public void OnBeforeLayout() => new Changed { Size = RectTr.Rect.Size }.Dispatch();

    protected override void OnRectChanged() => Canvas.CallBeforeLayout(this);
}
