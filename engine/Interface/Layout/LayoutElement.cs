namespace Engine;

/// <summary>Overrides what its node asks of a layout; -1 leaves a value to the others.</summary>
public sealed class LayoutElement : UIComponent, ILayoutItem
{
    bool ignoreLayout;
    float minWidth = -1, preferredWidth = -1, flexibleWidth = -1, minHeight = -1, preferredHeight = -1, flexibleHeight = -1;
    int priority = 1;

    /// <summary>The layout above leaves this node where it is.</summary>
    public bool IgnoreLayout { get => ignoreLayout; set => Change(ref ignoreLayout, value); }
    public float MinWidth { get => minWidth; set => Change(ref minWidth, value); }
    public float PreferredWidth { get => preferredWidth; set => Change(ref preferredWidth, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Change(ref flexibleWidth, value); }
    public float MinHeight { get => minHeight; set => Change(ref minHeight, value); }
    public float PreferredHeight { get => preferredHeight; set => Change(ref preferredHeight, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Change(ref flexibleHeight, value); }
    public int LayoutPriority { get => priority; set => Change(ref priority, value); }

    public void CalculateHorizontal() { }
    public void CalculateVertical() { }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) LayoutUtility.MarkDirty(RectTr);
    }
}
