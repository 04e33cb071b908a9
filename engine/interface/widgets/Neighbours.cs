namespace Engine;

/// <summary>Finds the widget that an arrow key leads to: the nearest one in its direction that a finger could press, too.</summary>
internal static class Neighbours
{
    static readonly List<Selectable> all = [];

    public static Selectable? Find(Selectable from, MoveDirection4 direction)
    {
        var way = direction switch
        {
            MoveDirection4.Left => -Vector2.UnitX,
            MoveDirection4.Right => Vector2.UnitX,
            MoveDirection4.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        var start = CentreOf(from);
        Selectable? best = null;
        var bestNearness = 0f;
        SceneNode.AllActive(all);
        foreach (var widget in all)
        {
            if (ReferenceEquals(widget, from) || !widget.IsInteractable()) continue;
            var offset = CentreOf(widget) - start;
            // Widgets far to the side of the direction count as farther away.
            var nearness = Vector2.Dot(offset, way) / Math.Max(offset.LengthSquared(), 1e-6f);
            if (nearness > bestNearness && IsInReach(widget)) (best, bestNearness) = (widget, nearness);
        }
        all.Clear();
        return best;
    }

    static Vector2 CentreOf(Selectable widget)
    {
        var centre = widget.RectTr.ToWorld(new(widget.RectTr.Rect.Center, 0));
        return new(centre.X, centre.Y);
    }

    /// <summary>Whether a finger could press the widget; an open dialog so keeps the arrow keys from what it covers.</summary>
    static bool IsInReach(Selectable widget)
    {
        if (widget.SeenBy is not { } camera) return false;
        var place = camera.WorldToScreen(new(CentreOf(widget), 0));
        return HitTest.Topmost(new(place.X, place.Y)) is { } hit && hit.Node.IsBelow(widget.Node);
    }
}
