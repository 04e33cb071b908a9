namespace Engine;

/// <summary>Overrides the sizes that other components on its node ask for; -1 leaves a value to them.</summary>
public sealed class LayoutElement : UIComponent, ILayoutItem
{
    /// <summary>Whether the layout above leaves this node where it is.</summary>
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
