namespace Engine;

/// <summary>Tells what a finger or the mouse does to the interface. Positions are in pixels from the lower left.</summary>
public sealed class PointerEvent : UIEvent
{
    /// <summary>The number of the finger; 0 for the mouse.</summary>
    public int PointerId { get; set; }
    public PointerButton Button { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>How far the pointer has moved since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>How far the wheel has turned, in notches, up positive.</summary>
    public Vector2 Scroll { get; set; }
    public int ClickCount { get; set; }
    public bool Dragging { get; set; }

    /// <summary>Whether the press ended without a release, so that it counts as nothing.</summary>
    public bool IsCanceled { get; set; }

    /// <summary>The topmost node under the pointer.</summary>
    public SceneNode? Hit { get; set; }

    /// <summary>Set by a listener that has made room under the press: whatever lies there now is pressed, too.</summary>
    public bool PassesOn { get; set; }

    /// <summary>The node that took the press.</summary>
    public SceneNode? Pressed { get; set; }
}
