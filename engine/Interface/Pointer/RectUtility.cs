namespace Engine;

/// <summary>Between the screen, the world and rectangles of the interface.</summary>
public static class RectUtility
{
    /// <summary>Without a camera the point is already in the world.</summary>
    public static bool Contains(RectTransform rect, Vector2 screenPoint, Camera? camera) =>
        ToLocal(rect, screenPoint, camera, out var local) && rect.Rect.Contains(local);

    public static bool ToLocal(RectTransform rect, Vector2 screenPoint, Camera? camera, out Vector2 local)
    {
        local = default;
        if (!rect) return false;
        var point = new Vector3(screenPoint, 0);
        if (camera) point = camera!.ScreenToWorld(point);
        var inside = rect.ToLocal(point);
        local = new(inside.X, inside.Y);
        return true;
    }

    /// <summary>The box around a rectangle, seen from another node.</summary>
    public static Bounds BoundsIn(RectTransform of, Transform root)
    {
        var rect = of.Rect;
        var place = of.LocalToWorld * root.WorldToLocal;
        var bounds = new Bounds(Vector3.Transform(new Vector3(rect.Min, 0), place), default);
        bounds.Encapsulate(Vector3.Transform(new Vector3(rect.x, rect.yMax, 0), place));
        bounds.Encapsulate(Vector3.Transform(new Vector3(rect.Max, 0), place));
        bounds.Encapsulate(Vector3.Transform(new Vector3(rect.xMax, rect.y, 0), place));
        return bounds;
    }
}
