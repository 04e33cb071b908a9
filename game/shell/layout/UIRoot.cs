namespace Varnok;

/// <summary>On the root of the interface: tells when the window has another size.</summary>
public class UIRoot : UIComponent, IRebuildListener
{
    /// <summary>In a narrower window the interface follows the width, so that nothing is cut off.</summary>
    const float LEAST_RATIO = 14f / 9;

    /// <summary>Once for each rebuild after a change.</summary>
    public class Changed : MessageBase
    {
        public Vector2 Size;
    }

    public void OnBeforeLayout() => new Changed { Size = RectTr.Rect.Size }.Dispatch();

    protected override void OnWake() => FitScaler();

    protected override void OnRectChanged()
    {
        FitScaler();
        Canvas.CallBeforeLayout(this);
    }

    void FitScaler()
    {
        if (GetComponent<CanvasScaler>() is { } scaler) scaler.Mode = (float)Screen.Width / Screen.Height < LEAST_RATIO ? ScaleMode.Expand : ScaleMode.Match;
    }
}
