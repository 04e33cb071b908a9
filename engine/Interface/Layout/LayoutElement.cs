namespace Engine;

/// <summary>Overrides what its node asks of a layout.</summary>
public sealed class LayoutElement : UIComponent, ILayoutItem
{
    public bool IgnoreLayout { get; set; }
    public float MinWidth { get; set; } = -1;
    public float PreferredWidth { get; set; } = -1;
    public float FlexibleWidth { get; set; } = -1;
    public float MinHeight { get; set; } = -1;
    public float PreferredHeight { get; set; } = -1;
    public float FlexibleHeight { get; set; } = -1;
    public int LayoutPriority { get; set; } = 1;

    public void CalculateHorizontal() { }
    public void CalculateVertical() { }
}
