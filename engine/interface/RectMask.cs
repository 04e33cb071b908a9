namespace Engine;

/// <summary>Clips its subtree to its rectangle; when it is turned, to the upright box around it.</summary>
public sealed class RectMask : UIComponent, IDrawFilter
{
    void IDrawFilter.Apply(ref DrawLook look)
    {
        var bounds = Bounds.Of(RectTr.Rect).Placed(Node.ToWorld);
        look.ClipTo(Rect.FromMinMax(bounds.Min.X, bounds.Min.Y, bounds.Max.X, bounds.Max.Y));
    }
}
