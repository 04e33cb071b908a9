/*
 * Sets its node's length along each axis to the minimum or preferred one that LayoutUtility
 * reports for that node, while an axis in Free mode keeps the length it has.
 */
namespace Engine;

public enum FitMode { Free, Min, Preferred }

/// <summary>Gives its node the size that its content asks for.</summary>
public sealed class ContentFitter : UIComponent, ILayoutDriver
{
    public FitMode Horizontal { get; set => ChangeLayout(ref field, value); }
    public FitMode Vertical { get; set => ChangeLayout(ref field, value); }

    public void SetHorizontal() => Fit(0, Horizontal);
    public void SetVertical() => Fit(1, Vertical);

    void Fit(int axis, FitMode mode)
    {
        if (mode == FitMode.Free) return;
        RectTr.SetLength(axis, mode == FitMode.Min ? LayoutUtility.Min(RectTr, axis) : LayoutUtility.Preferred(RectTr, axis));
    }
}
