namespace Engine;

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, CoverParent }

/// <summary>Holds width to height at a ratio.</summary>
public sealed class AspectFitter : UIComponent, ILayoutDriver
{
    public AspectMode Mode { get; set; }
    public float Ratio { get; set; } = 1;

    public void SetHorizontal() => throw new NotImplementedException();
    public void SetVertical() => throw new NotImplementedException();
}
