namespace Workbench;

/// <summary>Draws the guide shapes that an editor would show in a scene, and moves the camera back until all of them are visible.</summary>
static class GizmoView
{
    const float MARGIN = 1.1f, HAIRLINE_PIXELS = 3;

    public static void Show()
    {
        var strokes = Gizmos.Collect();
        if (strokes.Count == 0 || Camera.Main is not { } camera) return;
        var reaches = strokes.SelectMany(stroke => stroke.Points).Select(point => Vector3.Abs(point - camera.Transform.Position));
        camera.OrthographicSize = Math.Max(camera.OrthographicSize, MARGIN * reaches.Max(reach => Math.Max(reach.Y, reach.X / camera.Aspect)));
        var hairline = HAIRLINE_PIXELS * 2 * camera.OrthographicSize / Screen.Height;
        foreach (var stroke in strokes)
        {
            var line = PolyLineEx.AllocateLine3D(initialSize: 0, Math.Max(stroke.Width, hairline));
            line.SetPoints([.. stroke.Points.Select(point => point with { Z = 0 })]);
            line.Color = stroke.Color;
            line.Closed = true;
            line.SortingOrder = short.MaxValue;
        }
    }
}
