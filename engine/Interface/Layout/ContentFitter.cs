namespace Engine;

public enum FitMode { Free, Min, Preferred }

/// <summary>Gives its node the size that its content asks for.</summary>
public sealed class ContentFitter : UIComponent, ILayoutDriver
{
    public FitMode Horizontal { get; set; }
    public FitMode Vertical { get; set; }

    public void SetHorizontal() => throw new NotImplementedException();
    public void SetVertical() => throw new NotImplementedException();
}
