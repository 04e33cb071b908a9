namespace Varnok;

/// <summary>Draws lines and circles over the game, to see where something is. All of them are below one node.</summary>
public static class PolyLineEx
{
    static Transform? manager;

    /// <summary>Creates a line in the world. All its points are at the origin until they are set.</summary>
    public static LineRenderer AllocateLine3D(
        int initialSize, float width, LineType lineType = LineType.Continuous, LineJoins joins = LineJoins.Bent)
    {
        if (!manager) manager = new SceneNode(nameof(PolyLineEx)).Transform;
        var line = AllocateLine2D(initialSize, width, lineType, joins);
        line.Transform.SetParent(manager, false);
        return line;
    }

    /// <summary>Creates a line without a parent, which the caller has to place. All its points are at the origin at first.</summary>
    public static LineRenderer AllocateLine2D(
        int initialSize, float width, LineType lineType = LineType.Continuous, LineJoins joins = LineJoins.Bent)
    {
        var line = new SceneNode("Line").AddComponent<LineRenderer>();
        line.Width = width;
        line.Type = lineType;
        line.Joins = joins;
        line.SetPoints([.. new Vector3[initialSize]]);
        return line;
    }

    public static LineRenderer AllocateCircle3D(int segment, Vector3 origin, float radius, Color color, float width)
    {
        var line = AllocateLine3D(initialSize: 0, width, LineType.Continuous, LineJoins.None);
        (line.Node.Name, line.Color, line.Closed) = ("Circle", color, true);
        line.SetPoints([.. Enumerable.Range(0, segment).Select(i => origin + radius * Around(MathF.Tau * i / segment))]);
        return line;
    }

    /// <param name="time">The seconds until the circle disappears; 0 to keep it.</param>
    public static void DrawDebugCircle3D(Vector3 center, float radius, Color color, float time, float width, int segment)
    {
        var line = AllocateCircle3D(segment, center, radius, color, width);
        if (time > 0) EngineObject.Destroy(line.Node, time);
    }

    /// <summary>Draws a circle whose centre and size are in pixels of the screen, by the present view of the world's camera.</summary>
    public static void DrawDebugCircle2D(Vector2 center, float radius, Color color, float time, float width, int segment)
    {
        if (Camera.Main is not { } camera) return;
        var place = camera.ScreenToWorld(new(center, 0));
        var pixel = camera.ScreenToWorld(new(center.X + 1, center.Y, 0)).X - place.X;
        DrawDebugCircle3D(place with { Z = 0 }, radius * pixel, color, time, width * pixel, segment);
    }

    public static void SetLayer(this LineRenderer line, string layerName) => line.Node.Layer = Layers.Number(layerName);
    public static void SetRenderLayer(this LineRenderer line, string layerName) => line.SortingLayerName = layerName;

    static Vector3 Around(float angle) => new(MathF.Cos(angle), MathF.Sin(angle), 0);
}
