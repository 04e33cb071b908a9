namespace Varnok;

/// <summary>Places the arrow with which screens show a new player where to click. Whoever spawns one despawns it.</summary>
public static class PointingArrow
{
    /// <summary>Degrees by which the drawing is turned.</summary>
    public const float RIGHT = 0, UP = 90, DOWN = -90;

    public static SceneNode Spawn(Transform parent, float direction, Vector2 place = default)
    {
        var arrow = TemplatePool.Spawn("UI/TutorialArrow", parent, "Arrow")!;
        arrow.Transform.LocalEuler = new(0, 0, direction);
        ((RectTransform)arrow.Transform).AnchoredPosition = place;
        arrow.SetActive(true);
        return arrow;
    }
}
