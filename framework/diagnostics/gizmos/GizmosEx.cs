namespace Quorin;

/// <summary>Guide shapes from the framework's own geometry.</summary>
public static class GizmosEx
{
    public static void DrawRect(RectF rect, float z) =>
        Gizmos.DrawOutline([new(rect.left, rect.top, z), new(rect.right, rect.top, z), new(rect.right, rect.bottom, z), new(rect.left, rect.bottom, z)]);
}
