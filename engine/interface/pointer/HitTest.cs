namespace Engine;

/// <summary>Finds what lies under a place of the screen, in the order in which it is seen.</summary>
internal static class HitTest
{
    static readonly List<IDrawn> drawn = [];
    static readonly List<Camera> cameras = [];
    static readonly List<Graphic> found = [];

    /// <summary>Null when nothing there takes pointers.</summary>
    public static Graphic? Topmost(Vector2 screenPoint)
    {
        found.Clear();
        Collect(screenPoint, found, true);
        return found.Count > 0 ? found[0] : null;
    }

    public static void All(Vector2 screenPoint, List<Graphic> hits)
    {
        hits.Clear();
        Collect(screenPoint, hits, false);
    }

    static void Collect(Vector2 screenPoint, List<Graphic> hits, bool firstOnly)
    {
        Canvas.ListCameras(cameras);
        foreach (var camera in cameras)
        {
            var world = camera.ScreenToWorld(new(screenPoint, 0));
            drawn.Clear();
            DrawTree.InDrawOrder(camera, drawn);
            for (var i = drawn.Count - 1; i >= 0; i--)
            {
                if (drawn[i] is not Graphic graphic || !IsHit(graphic, world)) continue;
                hits.Add(graphic);
                if (firstOnly) return;
            }
        }
    }

    static bool IsHit(Graphic graphic, Vector3 world)
    {
        if (!graphic.RaycastTarget || !graphic.IsActiveAndEnabled) return false;
        if (!Covers(graphic.RectTr, world)) return false;
        if (!CanvasGroup.AllowsRaycasts(graphic.Node) || !Raycaster.Allows(graphic.Node)) return false;
        var look = DrawTree.LookOf(graphic);
        var point = new Vector2(world.X, world.Y);
        if (!look.Clip.Contains(point)) return false;
        return look.Shape is null || new Rect(0, 0, 1, 1).Contains(Vector2.Transform(point, look.Shape.ToPicture));
    }

    /// <summary>Asked of every graphic there is, so without turning the whole matrix around.</summary>
    static bool Covers(RectTransform rect, Vector3 world)
    {
        ref readonly var place = ref rect.Node.ToWorld;
        var area = place.M11 * place.M22 - place.M12 * place.M21;
        if (MathF.Abs(area) < 1e-12f) return false;
        var (x, y) = (world.X - place.M41, world.Y - place.M42);
        return rect.Rect.Contains(new Vector2(x * place.M22 - y * place.M21, y * place.M11 - x * place.M12) / area);
    }
}
