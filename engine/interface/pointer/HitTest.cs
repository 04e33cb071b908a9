namespace Engine;

/// <summary>Finds the graphics at a place on the screen, the one in front first.</summary>
internal static class HitTest
{
    static readonly List<IDrawn> drawn = [];
    static readonly List<Camera> cameras = [];
    static readonly List<Graphic> found = [];

    /// <summary>The place that is being tested, in the world.</summary>
    static Vector3 world;

    /// <summary>The graphic in front at a place on the screen; null when nothing there takes pointers.</summary>
    public static Graphic? Topmost(Vector2 screenPoint)
    {
        found.Clear();
        Collect(screenPoint, found, firstOnly: true);
        return found.Count > 0 ? found[0] : null;
    }

    public static void All(Vector2 screenPoint, List<Graphic> hits)
    {
        hits.Clear();
        Collect(screenPoint, hits, firstOnly: false);
    }

    static void Collect(Vector2 screenPoint, List<Graphic> hits, bool firstOnly)
    {
        Canvas.ListCameras(cameras);
        foreach (var camera in cameras)
        {
            world = camera.ScreenToWorld(new(screenPoint, 0));
            // Only the few graphics that lie there need to be sorted.
            DrawTree.InDrawOrder(camera, drawn, static graphic => graphic.RaycastTarget && graphic.IsActiveAndEnabled && Covers(graphic.RectTr));
            for (var i = drawn.Count - 1; i >= 0; i--)
            {
                var graphic = (Graphic)drawn[i];
                if (!IsHit(graphic)) continue;
                hits.Add(graphic);
                if (firstOnly) return;
            }
        }
    }

    static bool IsHit(Graphic graphic)
    {
        if (!CanvasGroup.AllowsRaycasts(graphic.Node) || !Raycaster.Allows(graphic.Node)) return false;
        var look = DrawTree.LookOf(graphic);
        var point = new Vector2(world.X, world.Y);
        if (!look.Clip.Contains(point)) return false;
        return look.Shape is null || new Rect(0, 0, 1, 1).Contains(Vector2.Transform(point, look.Shape.ToPicture));
    }

    /// <summary>Whether a rectangle covers the tested place. Asked for every graphic, so it avoids inverting the whole matrix.</summary>
    static bool Covers(RectTransform rect)
    {
        ref readonly var place = ref rect.Node.ToWorld;
        var area = place.M11 * place.M22 - place.M12 * place.M21;
        if (MathF.Abs(area) < 1e-12f) return false;
        var (x, y) = (world.X - place.M41, world.Y - place.M42);
        return rect.Rect.Contains(new Vector2(x * place.M22 - y * place.M21, y * place.M11 - x * place.M12) / area);
    }
}
