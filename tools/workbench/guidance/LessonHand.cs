using System.Collections;

namespace Workbench;

/// <summary>Does with the mouse what a lesson shows.</summary>
public static class LessonHand
{
    const float SWIPE_SECONDS = 0.1f;

    public static Vector2 OnScreen(StageDomain domain, PointI cell) => domain.CameraController.Camera.WorldToScreen(Coordinates.CellToWorld(cell)).AsVector2();

    /// <summary>The place of a node of the interface on the screen, even when it isn't shown.</summary>
    public static Vector2 OnScreen(Transform node) => OnScreen(node.Position);

    public static Vector2 OnScreen(Vector3 placeInInterface) =>
        SceneNode.Find("UIRoot")!.GetComponent<Canvas>()!.Camera!.WorldToScreen(placeInInterface).AsVector2();

    public static Vector2 ButtonOf(ItemType tool) => OnScreen(EntitySystem.GetSnapshotList<ItemButton>().Find(button => button.ItemType == tool)!.RootTr);

    /// <summary>Swipes a piece in a direction, or clicks it twice when that is zero.</summary>
    public static IEnumerator Move(StageDomain domain, PointI cell, PointI dir) =>
        dir == PointI.Zero ? Hand.Click(OnScreen(domain, cell), times: 2) : Hand.Drag(OnScreen(domain, cell), OnScreen(domain, cell + dir), SWIPE_SECONDS);

    /// <summary>Waits until a step can be read, and then does once what it asks for.</summary>
    public static IEnumerator Follow(StageDomain domain, StageTutorialAction step)
    {
        var (cell, dir) = StageTutorialInfo.Resolve(step.Hands, StageTutorialInfo.DIRECTIONS_WITH_CENTER).FirstOrDefault();
        if (step.Condition == TutorialClearCondition.Touch)
        {
            for (var read = Time.Now + TutorialOptions.TouchTutorialWaitSeconds + 0.1f; Time.Now < read;) yield return null;
            yield return Hand.Click(new Vector2(Screen.Width, Screen.Height) / 2);
        }
        else if (step.Condition == TutorialClearCondition.Match) yield return Move(domain, cell, dir);
        else if (step.UsesTool) yield return Hand.Click(OnScreen(domain, cell));
        else if (step.Tool != ItemType.Unknown) yield return Hand.Click(ButtonOf(step.Tool));
    }
}
