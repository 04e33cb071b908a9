/*
 * Narrows the drawing look to the upright box around its rectangle's four world corners, read
 * afresh on each Apply.
 */
namespace Engine;

/// <summary>Clips its subtree to its rectangle; turned ones to their bounds.</summary>
public sealed class RectMask : UIComponent, IDrawFilter
{
    readonly Vector3[] corners = new Vector3[4];

    void IDrawFilter.Apply(ref DrawLook look)
    {
        RectTr.GetWorldCorners(corners);
        // In a turned rectangle any corner can be the outermost, so all four are compared.
        var (min, max) = (Vector3.Min(corners[0], corners[1]), Vector3.Max(corners[0], corners[1]));
        (min, max) = (Vector3.Min(min, Vector3.Min(corners[2], corners[3])), Vector3.Max(max, Vector3.Max(corners[2], corners[3])));
        look.ClipTo(Rect.FromMinMax(min.X, min.Y, max.X, max.Y));
    }
}
