namespace Quorin;

/// <summary>A component that can draw guide shapes for developers.</summary>
public interface IGizmoSource
{
    /// <summary>Draws the shapes by the methods of <see cref="Gizmos"/>. Not called while the game is played.</summary>
    void OnDrawGizmos();
}

/// <summary>Draws guide shapes in the world, as seen from the front. They are kept only during <see cref="Collect"/>.</summary>
public static class Gizmos
{
    const int CIRCLE_CORNERS = 48;

    static List<Stroke>? strokes;

    /// <summary>A closed line through a list of points.</summary>
    /// <param name="Width">The width in units of the world; 0 means as thin as possible.</param>
    public sealed record Stroke(List<Vector3> Points, Color Color, float Width = 0);

    /// <summary>The colour of the next shapes.</summary>
    public static Color Color { get; set; } = Color.White;

    /// <summary>Calls every active <see cref="IGizmoSource"/> and returns the shapes that it draws.</summary>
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

    /// <summary>Draws a disc, as a ring that is as wide as the radius.</summary>
    public static void DrawSphere(Vector3 center, float radius) => strokes?.Add(new(Circle(center, radius / 2), Color, Width: radius));

    public static void DrawOutline(List<Vector3> corners) => strokes?.Add(new(corners, Color));

    static List<Vector3> Circle(Vector3 center, float radius) =>
    [
        .. Enumerable.Range(0, CIRCLE_CORNERS).Select(i => MathF.Tau * i / CIRCLE_CORNERS)
            .Select(angle => center + radius * new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0)),
    ];
}
