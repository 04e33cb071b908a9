/*
 * Answers a layout with fixed numbers set from outside. Each setter goes through ChangeLayout with
 * its own field, and the getters return those fields unprocessed, -1 included.
 */
namespace Engine;

/// <summary>Overrides what its node asks of a layout; -1 leaves a value to the others.</summary>
public sealed class LayoutElement : UIComponent, ILayoutItem
{
    bool ignoreLayout;
    /// <summary>
    /// All six start at -1, so a fresh element overrides nothing; 0, by contrast, is a real request
    /// for no length.
    /// </summary>
    float minWidth = -1, preferredWidth = -1, flexibleWidth = -1, minHeight = -1, preferredHeight = -1, flexibleHeight = -1;
    int priority = 1;

    /// <summary>The layout above leaves this node where it is.</summary>
    public bool IgnoreLayout { get => ignoreLayout; set => ChangeLayout(ref ignoreLayout, value); }
    public float MinWidth { get => minWidth; set => ChangeLayout(ref minWidth, value); }
    public float PreferredWidth { get => preferredWidth; set => ChangeLayout(ref preferredWidth, value); }
    public float FlexibleWidth { get => flexibleWidth; set => ChangeLayout(ref flexibleWidth, value); }
    public float MinHeight { get => minHeight; set => ChangeLayout(ref minHeight, value); }
    public float PreferredHeight { get => preferredHeight; set => ChangeLayout(ref preferredHeight, value); }
    public float FlexibleHeight { get => flexibleHeight; set => ChangeLayout(ref flexibleHeight, value); }
    /// <summary>
    /// Starts at 1, while a LayoutGroup reports 0.
    /// </summary>
    public int LayoutPriority { get => priority; set => ChangeLayout(ref priority, value); }

    /// <summary>
    /// Nothing to work out in either pass, since the values don't depend on children.
    /// </summary>
    public void CalculateHorizontal() { }
    public void CalculateVertical() { }
}
