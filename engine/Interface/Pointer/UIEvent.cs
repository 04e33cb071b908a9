namespace Engine;

/// <summary>An event of the interface; a used one is not passed on.</summary>
public class UIEvent
{
    public bool Used { get; set; }
}

public enum MoveDirection4 { Left, Up, Right, Down }

public sealed class AxisEvent : UIEvent
{
    public MoveDirection4 Direction { get; set; }
}
