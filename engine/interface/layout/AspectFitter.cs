namespace Engine;

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, CoverParent }

/// <summary>Keeps the ratio of width to height of its node.</summary>
public sealed class AspectFitter : UIComponent, ILayoutDriver
{
    public AspectMode Mode { get; set => ChangeLayout(ref field, value); }
    public float Ratio { get; set => ChangeLayout(ref field, Math.Max(value, 0.001f)); } = 1;

    public void SetHorizontal()
    {
        var rect = RectTr;
        if (Mode == AspectMode.HeightControlsWidth) rect.SetLength(0, rect.Rect.height * Ratio);
        if (Mode is not (AspectMode.FitInParent or AspectMode.CoverParent) || rect.Parent is not RectTransform outer) return;
        var room = outer.Rect.Size;
        var width = Mode == AspectMode.FitInParent ? Math.Min(room.X, room.Y * Ratio) : Math.Max(room.X, room.Y * Ratio);
        // The node is stretched, so that it hears of each new size of its parent.
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        rect.SizeDelta = new Vector2(width, width / Ratio) - room;
        rect.AnchoredPosition = (rect.Pivot - new Vector2(0.5f)) * rect.SizeDelta;
    }

    public void SetVertical()
    {
        if (Mode == AspectMode.WidthControlsHeight) RectTr.SetLength(1, RectTr.Rect.width / Ratio);
    }
}
