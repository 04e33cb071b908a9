namespace Engine;

/// <summary>Tells a layout how large it would like to be; -1 says nothing.</summary>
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
