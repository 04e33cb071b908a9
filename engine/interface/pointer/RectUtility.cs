namespace Engine;

/// <summary>Converts places between the screen, the world and the rectangles of the interface.</summary>
public static class RectUtility
{
    /// <summary>Whether a rectangle contains a point on the screen; without a camera, the point is one in the world.</summary>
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
