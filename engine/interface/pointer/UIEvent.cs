namespace Engine;

/// <summary>The base of all events of the interface.</summary>
public class UIEvent;

public enum MoveDirection4 { Left, Up, Right, Down }

public sealed class AxisEvent : UIEvent
{
    public MoveDirection4 Direction { get; set; }
}
