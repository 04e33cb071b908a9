namespace Varnok;

/// <summary>Makes the moving arrow that points new players to a button. The caller must return it to the pool.</summary>
public static class HintArrow
{
    public const float RIGHT = 0, UP = 90, LEFT = 180, DOWN = -90;

    /// <param name="position">The distance from the middle of the parent.</param>
    public static SceneNode Point(Transform parent, float direction, Vector2 position = default) => Spawn(parent, new(0.5f), position, direction)!;

    /// <param name="direction">The direction in degrees; 0 points to the right.</param>
    public static SceneNode? Spawn(Transform parent, Vector2 anchor, Vector2 position, float direction)
    {
        if (TemplatePool.Spawn("UI/TutorialArrow", parent, "Arrow")?.Transform is not RectTransform arrow) return null;
        arrow.AnchorMin = arrow.AnchorMax = anchor;
        arrow.AnchoredPosition = position;
        arrow.LocalEuler = new(0, 0, direction);
        arrow.LocalScale = Vector3.One;
        arrow.SetActive(true);
        return arrow.Node;
    }
}
