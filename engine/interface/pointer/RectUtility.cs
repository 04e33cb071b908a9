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
    public static Bounds BoundsIn(RectTransform of, Transform root) => Bounds.Of(of.Rect).Placed(of.LocalToWorld * root.WorldToLocal);
}
