namespace Engine;

/// <summary>Children in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    public float Spacing { get; set; }
    public bool ControlWidth { get; set; }
    public bool ControlHeight { get; set; }
    public bool ExpandWidth { get; set; }
    public bool ExpandHeight { get; set; }
    public bool Reverse { get; set; }

    /// <summary>A child that shrinks to scale 0 closes the gap.</summary>
    public bool ScaleCounts { get; set; }
}

public sealed class HorizontalLayout : LineLayout;

public sealed class VerticalLayout : LineLayout;
