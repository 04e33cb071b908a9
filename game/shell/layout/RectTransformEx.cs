namespace Varnok;

/// <summary>Converts positions on a rectangle: in its own units, in the world, and as fractions from its lower left corner.</summary>
public static class RectTransformEx
{
    public static Vector3 GetLocalCornerMin(RectTransform rectTr) => new(rectTr.Rect.x, rectTr.Rect.y, 0);
    public static Vector3 GetLocalCornerMax(RectTransform rectTr) => new(rectTr.Rect.xMax, rectTr.Rect.yMax, 0);
    public static Vector3 GetWorldCornerMin(RectTransform rectTr) => rectTr.ToWorld(GetLocalCornerMin(rectTr));
    public static Vector3 GetWorldCornerMax(RectTransform rectTr) => rectTr.ToWorld(GetLocalCornerMax(rectTr));

    public static Vector2 LocalPositionToPoint(RectTransform rectTr, Vector3 localPos)
    {
        var rect = rectTr.Rect;
        return new Vector2((localPos.X - rect.x) / rect.width, (localPos.Y - rect.y) / rect.height);
    }

    public static Vector2 WorldPositionToPoint(RectTransform rectTr, Vector3 worldPos) => LocalPositionToPoint(rectTr, rectTr.ToLocal(worldPos));
}
