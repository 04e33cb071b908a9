/*
 * The layout asks for the width and the height separately, and each is the largest preferred size
 * among the direct children plus an offset.
 */
namespace Varnok;

/// <summary>Gives a rectangle the size that its largest child needs.</summary>
public class ContentSizeCalculator : UIComponent, ILayoutItem
{
    public float WidthOffset, HeightOffset;

    /// <summary>
    /// The -1 states no wish, so only the preferred sizes count.
    /// </summary>
    public float MinWidth => -1;
    public float PreferredWidth { get; private set; }
    public float FlexibleWidth => -1;
    public float MinHeight => -1;
    public float PreferredHeight { get; private set; }
    public float FlexibleHeight => -1;
    /// <summary>
    /// This is below the priority of LayoutOption, so a limit on the same node wins.
    /// </summary>
    public int LayoutPriority => 1;

    public void CalculateHorizontal() => PreferredWidth = LargestChild(0) + WidthOffset;
    public void CalculateVertical() => PreferredHeight = LargestChild(1) + HeightOffset;

    float LargestChild(int axis)
    {
        var largest = 0f;
        // Hidden children and those that ignore the layout are skipped. Widths of 120 and 80 with
        // a WidthOffset of 20 give 140; without children only the offset remains.
        for (var i = 0; i < RectTr.ChildCount; i++)
            if (RectTr.GetChild(i) is RectTransform { Node.ActiveSelf: true } child && child.GetComponent<LayoutElement>() is not { IgnoreLayout: true })
                largest = Math.Max(largest, LayoutUtility.Preferred(child, axis));
        return largest;
    }
}
