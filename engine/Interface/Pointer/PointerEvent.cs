namespace Engine;

/// <summary>What a finger or the mouse does to the interface. Positions are pixels from the lower left.</summary>
public sealed class PointerEvent : UIEvent
{
    public int PointerId { get; set; }
    public PointerButton Button { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }
    public Vector2 Delta { get; set; }
    public Vector2 Scroll { get; set; }
    public int ClickCount { get; set; }
    public bool Dragging { get; set; }

    /// <summary>The topmost node under the pointer.</summary>
    public SceneNode? Hit { get; set; }

    /// <summary>The node that took the press.</summary>
    public SceneNode? Pressed { get; set; }
}
