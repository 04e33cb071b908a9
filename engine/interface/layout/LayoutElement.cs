namespace Engine;

/// <summary>Overrides what its node asks of a layout; -1 leaves a value to the others.</summary>
public sealed class LayoutElement : UIComponent, ILayoutItem
{
    /// <summary>The layout above leaves this node where it is.</summary>
    public bool IgnoreLayout { get; set => ChangeLayout(ref field, value); }
    public float MinWidth { get; set => ChangeLayout(ref field, value); } = -1;
    public float PreferredWidth { get; set => ChangeLayout(ref field, value); } = -1;
    public float FlexibleWidth { get; set => ChangeLayout(ref field, value); } = -1;
    public float MinHeight { get; set => ChangeLayout(ref field, value); } = -1;
    public float PreferredHeight { get; set => ChangeLayout(ref field, value); } = -1;
    public float FlexibleHeight { get; set => ChangeLayout(ref field, value); } = -1;
    public int LayoutPriority { get; set => ChangeLayout(ref field, value); } = 1;

    public void CalculateHorizontal() { }
    public void CalculateVertical() { }
}
