namespace Engine;

public enum InputKind { KeyDown, KeyUp, Text, PointerDown, PointerMove, PointerUp, Wheel, Axis }
public enum PointerButton { Left, Right, Middle }

/// <summary>One thing that a person did, as the window or a play script reports it.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public KeyCode Key { get; init; }

    /// <summary>Typed text, or the name of an axis.</summary>
    public string? Text { get; init; }

    /// <summary>The finger; 0 for the mouse.</summary>
    public int PointerId { get; init; }
    public PointerButton Button { get; init; }

    /// <summary>Pixels from the lower left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Notches of the wheel, up positive, or the value of an axis.</summary>
    public float Value { get; init; }
}
