namespace Varnok;

/// <summary>On the root of the interface: tells when it has another size, as with each change of the window.</summary>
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
