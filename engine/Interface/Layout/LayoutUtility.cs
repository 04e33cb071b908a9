namespace Engine;

public static class LayoutUtility
{
    /// <summary>What the elements on a node ask for; axis 0 is the width.</summary>
    public static float Preferred(RectTransform rect, int axis, ILayoutItem? except = null) => throw new NotImplementedException();
    public static float Min(RectTransform rect, int axis) => throw new NotImplementedException();
    public static void MarkDirty(RectTransform rect) => throw new NotImplementedException();
    public static void RebuildNow(RectTransform rect) => throw new NotImplementedException();
}
