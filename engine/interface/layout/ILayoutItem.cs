namespace Engine;

/// <summary>A component that tells layouts which size it would like; -1 leaves a value open.</summary>
public interface ILayoutItem
{
    float MinWidth { get; }
    float PreferredWidth { get; }
    float FlexibleWidth { get; }
    float MinHeight { get; }
    float PreferredHeight { get; }
    float FlexibleHeight { get; }
    int LayoutPriority { get; }

    void CalculateHorizontal();
    void CalculateVertical();
}
