namespace Engine;

internal static class RectLength
{
    /// <summary>Sets the width (axis 0) or height (axis 1), whatever the anchors are.</summary>
    public static void SetLength(this RectTransform rect, int axis, float length)
    {
        var outer = rect.Parent is RectTransform parent ? parent.Rect.Size[axis] : 0;
        var delta = rect.SizeDelta;
        delta[axis] = length - outer * (rect.AnchorMax[axis] - rect.AnchorMin[axis]);
        rect.SizeDelta = delta;
    }
}
