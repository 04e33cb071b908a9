namespace Varnok;

/// <summary>Scales a centred rectangle so that it fits into its parent.</summary>
public class RectTransformScaler : UIComponent
{
    public enum ScaleMode
    {
        FitInParent,

        /// <summary>Makes the rectangle smaller if necessary, but never larger.</summary>
        Shrink,
    }

    public ScaleMode Mode;

    /// <summary>Room around the rectangle, and inside the edges of the parent, in the order left, bottom, right, top.</summary>
    public Vector4 Padding, Margin;
    public float ScaleZ = 1;

    protected override void OnEnable() => Fit();

    protected override void OnUpdate() => Fit();

    void Fit()
    {
        if (RectTr.Parent is not RectTransform parent) return;
        var (own, room) = (RectTr.Rect, parent.Rect);
        var scale = Math.Min(
            (room.width - Margin.X - Margin.Z) / (own.width + Padding.X + Padding.Z),
            (room.height - Margin.Y - Margin.W) / (own.height + Padding.Y + Padding.W));
        // Before its first layout, a rectangle may have no size.
        if (!float.IsFinite(scale)) return;
        if (Mode == ScaleMode.Shrink) scale = Math.Min(scale, 1);
        RectTr.LocalScale = new Vector3(scale, scale, ScaleZ);
    }
}
