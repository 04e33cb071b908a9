namespace Quorin;

/// <summary>A component that shows developers a guide shape.</summary>
public interface IGizmoSource
{
    /// <summary>Draws by <see cref="Gizmos"/>. The running game never asks.</summary>
    void OnDrawGizmos();
}

/// <summary>Guide shapes in the world, seen from the front. They are kept only while somebody collects them.</summary>
public static class Gizmos
{
    const int CIRCLE_CORNERS = 48;

    static List<Stroke>? strokes;

    /// <summary>A closed line through its points.</summary>
    /// <param name="Width">In the world; 0 for a hairline.</param>
    public sealed record Stroke(List<Vector3> Points, Color Color, float Width = 0);

    /// <summary>The colour of the shapes that follow.</summary>
    public static Color Color { get; set; } = Color.White;

    /// <summary>Asks every active source for its shapes.</summary>
    public static List<Stroke> Collect()
    {
        var components = new List<ScriptComponent>();
        SceneNode.AllActive(components);
        var collected = strokes = [];
        foreach (var source in components.OfType<IGizmoSource>())
        {
            Color = Color.White;
            Guard.Run(source.OnDrawGizmos);
        }
        strokes = null;
        return collected;
    }

    public static void DrawWireCube(Vector3 center, Vector3 size) =>
        GizmosEx.DrawRect(RectF.FromCenterSize(center.X, center.Y, size.X, size.Y), center.Z);

    public static void DrawWireSphere(Vector3 center, float radius) => DrawOutline(Circle(center, radius));

    /// <summary>A ring as wide as the radius fills the disc.</summary>
    public static void DrawSphere(Vector3 center, float radius) => strokes?.Add(new(Circle(center, radius / 2), Color, Width: radius));

    public static void DrawOutline(List<Vector3> corners) => strokes?.Add(new(corners, Color));

    static List<Vector3> Circle(Vector3 center, float radius) =>
    [
        .. Enumerable.Range(0, CIRCLE_CORNERS).Select(i => MathF.Tau * i / CIRCLE_CORNERS)
            .Select(angle => center + radius * new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0)),
    ];
}
