/*
 * Derives one side from the other, or both from the parent, when the layout calls SetHorizontal
 * and SetVertical.
 */
namespace Engine;

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, CoverParent }

/// <summary>Holds width to height at a ratio.</summary>
public sealed class AspectFitter : UIComponent, ILayoutDriver
{
    AspectMode mode;
    float ratio = 1;

    public AspectMode Mode { get => mode; set => ChangeLayout(ref mode, value); }
    /// <summary>
    /// The lower bound keeps the divisions by the ratio finite.
    /// </summary>
    public float Ratio { get => ratio; set => ChangeLayout(ref ratio, Math.Max(value, 0.001f)); }

    public void SetHorizontal()
    {
        var rect = RectTr;
        if (mode == AspectMode.HeightControlsWidth) rect.SetLength(0, rect.Rect.height * ratio);
        if (mode is not (AspectMode.FitInParent or AspectMode.CoverParent) || rect.Parent is not RectTransform outer) return;
        var room = outer.Rect.Size;
        // In a room of 200 by 100 with ratio 1, fitting gives 100 and covering 200. The position
        // then offsets the pivot so that the rectangle stays centred.
        var width = mode == AspectMode.FitInParent ? Math.Min(room.X, room.Y * ratio) : Math.Max(room.X, room.Y * ratio);
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (new(0.5f), new(0.5f), (rect.Pivot - new Vector2(0.5f)) * new Vector2(width, width / ratio));
        // With both anchors at one point, the delta is the full size.
        rect.SizeDelta = new(width, width / ratio);
    }

    public void SetVertical()
    {
        if (mode == AspectMode.WidthControlsHeight) RectTr.SetLength(1, RectTr.Rect.width / ratio);
    }
}
