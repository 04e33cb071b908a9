namespace Varnok;

/// <summary>Limits the size that a text or other element of the same node asks for.</summary>
public class LayoutOption : UIComponent, ILayoutItem
{
    /// <summary>The maximum width; -1 for no limit.</summary>
    [Setting("maxWidth")] float maxWidth = -1;
    [Setting("maxHeight")] float maxHeight = -1;

    public float MaxWidth => maxWidth;
    public float MaxHeight => maxHeight;
    public bool AllowMaxWidth => maxWidth >= 0;
    public bool AllowMaxHeight => maxHeight >= 0;

    public float MinWidth => -1;
    public float PreferredWidth { get; private set; } = -1;
    public float FlexibleWidth => -1;
    public float MinHeight => -1;
    public float PreferredHeight { get; private set; } = -1;
    public float FlexibleHeight => -1;

    /// <summary>This is higher than the priority of texts and pictures, so that the limit counts.</summary>
    public int LayoutPriority => 2;

    public void SetMaxSize(float width, float height)
    {
        (maxWidth, maxHeight) = (width, height);
        LayoutUtility.MarkDirty(RectTr);
    }

    public void CalculateHorizontal() => PreferredWidth = Limited(0, maxWidth);
    public void CalculateVertical() => PreferredHeight = Limited(1, maxHeight);

    protected override void OnRectChanged()
    {
        CalculateHorizontal();
        CalculateVertical();
    }

    float Limited(int axis, float max) => max < 0 ? -1 : Math.Min(LayoutUtility.Preferred(RectTr, axis, this), max);
}
