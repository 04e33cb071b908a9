namespace Varnok;

/// <summary>Fingers on the board.</summary>
public class StageInputModule : Module
{
    static readonly StateChanged stateChangedMsg = new();

    public class Tap : MessageBase
    {
        public PointI TargetCell;
    }

    public class Swipe : MessageBase
    {
        public PointI TargetCell, OtherCell;
        public bool IsRightButton;
    }

    public class DoubleTap : MessageBase
    {
        public PointI TargetCell;
    }

    public class Canceled : MessageBase
    {
        public PointI TargetCell;
    }

    public class Clicked : MessageBase;
    public class StateChanged : MessageBase;

    /// <summary>Whether the board takes moves.</summary>
    public static bool IsEnabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            stateChangedMsg.Dispatch();
        }
    }

    /// <summary>Gets all gestures alone while it is set.</summary>
    public static object? Receiver { get; set; }
}
