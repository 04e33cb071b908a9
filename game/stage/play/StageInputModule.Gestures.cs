namespace Varnok;

/// <summary>What fingers mean. A lesson may allow only some of it.</summary>
public partial class StageInputModule
{
    readonly Swipe swipeMsg = new();
    readonly Tap tapMsg = new();
    readonly DoubleTap doubleTapMsg = new();
    readonly Canceled canceledMsg = new();
    readonly Clicked clickedMsg = new();

    public class Tap : MessageBase
    {
        public PointI TargetCell;
    }

    public class Swipe : MessageBase
    {
        /// <summary>The piece that is moved, and where to.</summary>
        public PointI TargetCell, OtherCell;
        public bool IsRightButton;
    }

    /// <summary>On a bomb.</summary>
    public class DoubleTap : MessageBase
    {
        public PointI TargetCell;
    }

    /// <summary>A touch beside the board.</summary>
    public class Canceled : MessageBase
    {
        public PointI TargetCell;
    }

    /// <summary>Every touch, also while the board takes no moves.</summary>
    public class Clicked : MessageBase;
    public class StateChanged : MessageBase;

    void DispatchTap(PointI cell)
    {
        tapMsg.TargetCell = cell;
        Send(tapMsg);
    }

    void DispatchSwipe(PointI from, PointI dir, bool isRightButton)
    {
        isDragged = true;
        (swipeMsg.TargetCell, swipeMsg.OtherCell, swipeMsg.IsRightButton) = (from, from + dir, isRightButton);
        Send(swipeMsg);
        Reset();
    }

    void DispatchDoubleTap(PointI cell)
    {
        doubleTapMsg.TargetCell = cell;
        Send(doubleTapMsg);
    }

    static void Send(MessageBase msg)
    {
        if (Receiver != null) msg.DispatchTo(Receiver);
        else msg.Dispatch();
    }
}
