namespace Varnok;

public enum ScreenAnchorType
{
    None,
    Screen,
    SafeArea,
}

/// <summary>Anchors a rectangle to the screen or its safe area, wherever its parent is. The rectangle keeps its margins.</summary>
public class ScreenAnchor : EngineUIComponent, ILayoutDriver
{
    public ScreenAnchorType AnchorType;

    /// <summary>True when the parent covers the whole screen, so that nothing has to be converted.</summary>
    public bool IgnoreParentRect;

    RectTransform? parentRectTr, rootCanvasRectTr;

    public void SetHorizontal()
    {
        parentRectTr = RectTr.Parent as RectTransform;
        var canvas = Node.GetComponentInParent<Canvas>()?.Root;
        rootCanvasRectTr = canvas == null || canvas.RectTr == RectTr ? null : canvas.RectTr;
    }

    public void SetVertical()
    {
        if (AnchorType == ScreenAnchorType.None || !parentRectTr || !rootCanvasRectTr) return;
        var (min, max) = AnchorType == ScreenAnchorType.SafeArea ? SafeAreaHelper.GetFractions() : (Vector2.Zero, Vector2.One);
        if (!IgnoreParentRect) (min, max) = (PointOfParent(min), PointOfParent(max));
        var (offsetMin, offsetMax) = (RectTr.OffsetMin, RectTr.OffsetMax);
        (RectTr.AnchorMin, RectTr.AnchorMax) = (min, max);
        (RectTr.OffsetMin, RectTr.OffsetMax) = (offsetMin, offsetMax);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        LayoutUtility.MarkDirty(RectTr);
    }

    protected override void OnRectChanged() => LayoutUtility.MarkDirty(RectTr);

    protected override void OnParentChanged() => LayoutUtility.MarkDirty(RectTr);

    [Handler]
    void Handler(UIRoot.Changed msg) => LayoutUtility.MarkDirty(RectTr);

    /// <summary>Converts a point of the screen to a fraction of the parent's rectangle.</summary>
    Vector2 PointOfParent(Vector2 screenPoint)
    {
        var canvas = rootCanvasRectTr!.Rect;
        var world = rootCanvasRectTr.ToWorld(new Vector3(canvas.x + canvas.width * screenPoint.X, canvas.y + canvas.height * screenPoint.Y, 0));
        return RectTransformEx.WorldPositionToPoint(parentRectTr!, world);
    }
}
