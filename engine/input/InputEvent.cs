namespace Engine;

public enum InputKind { KeyDown, KeyUp, Text, PointerDown, PointerMove, PointerUp, Wheel, Axis }
public enum PointerButton { Left, Right, Middle }

/// <summary>One action of a person, as the window or a play script reports it.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public KeyCode Key { get; init; }

    /// <summary>The typed text, or the name of an axis.</summary>
    public string? Text { get; init; }

    /// <summary>The number of the finger; 0 for the mouse.</summary>
    public int PointerId { get; init; }
    public PointerButton Button { get; init; }

    /// <summary>The pointer's place in pixels from the lower left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>The notches of the wheel, up positive, or the value of an axis.</summary>
    public float Value { get; init; }
}
