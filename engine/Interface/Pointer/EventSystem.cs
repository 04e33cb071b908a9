namespace Engine;

/// <summary>Turns input into events of the interface: after the framework's first component, before everybody else.</summary>
[RunOrder(-900)]
public sealed class EventSystem : ScriptComponent
{
    public static EventSystem? Current => throw new NotImplementedException();

    /// <summary>Pixels that a pointer may move before it drags.</summary>
    public static float DragThreshold { get; set; } = 10;

    /// <summary>Right and middle button make pointer events too.</summary>
    public static bool AllButtons { get; set; }
    public SceneNode? Selected => throw new NotImplementedException();

    public void Select(SceneNode? node) => throw new NotImplementedException();

    /// <summary>Everything under a place on the screen, topmost first.</summary>
    public static void HitTest(Vector2 screenPoint, List<Graphic> found) => throw new NotImplementedException();
}
