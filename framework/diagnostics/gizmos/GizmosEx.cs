namespace Quorin;

/// <summary>Draws guide shapes that are given by the framework's own geometry types.</summary>
public static class GizmosEx
{
    public static void DrawRect(RectF rect, float z) =>
        Gizmos.DrawOutline([new(rect.left, rect.top, z), new(rect.right, rect.top, z), new(rect.right, rect.bottom, z), new(rect.left, rect.bottom, z)]);
}
