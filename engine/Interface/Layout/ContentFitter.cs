/*
 * Sets its node's own length, one axis per call, to the minimum or preferred length that
 * LayoutUtility reports.
 */
namespace Engine;

public enum FitMode { Free, Min, Preferred }

/// <summary>Gives its node the size that its content asks for.</summary>
public sealed class ContentFitter : UIComponent, ILayoutDriver
{
    FitMode horizontal, vertical;

    public FitMode Horizontal { get => horizontal; set => ChangeLayout(ref horizontal, value); }
    public FitMode Vertical { get => vertical; set => ChangeLayout(ref vertical, value); }

    public void SetHorizontal() => Fit(0, horizontal);
    public void SetVertical() => Fit(1, vertical);

    void Fit(int axis, FitMode mode)
    {
        // Free leaves that axis alone, so one axis can be fitted while the other keeps its length.
        if (mode == FitMode.Free) return;
        RectTr.SetLength(axis, mode == FitMode.Min ? LayoutUtility.Min(RectTr, axis) : LayoutUtility.Preferred(RectTr, axis));
    }
}
