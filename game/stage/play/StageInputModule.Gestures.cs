namespace Varnok;

// The part of the stage's input that sends messages about gestures. A lesson may allow only some of them.
public partial class StageInputModule
{
    readonly Swipe swipeMsg = new();
    readonly Tap tapMsg = new();
    readonly DoubleTap doubleTapMsg = new();
    readonly Canceled canceledMsg = new();
    readonly Clicked clickedMsg = new();

    // What a lesson allows at the moment.
    readonly List<PointI> allowedCells = [];
    bool isRestricted, isSwapProhibited, isBurstProhibited, isLessonWaiting, isLessonPausing;

    public class Tap : MessageBase
    {
        public PointI TargetCell;
    }

    public class Swipe : MessageBase
    {
        /// <summary>The cell of the piece to move, and the cell to move it to.</summary>
        public PointI TargetCell, OtherCell;
        public bool IsRightButton;
    }

    /// <summary>Sent for a double tap on a bomb.</summary>
    public class DoubleTap : MessageBase
    {
        public PointI TargetCell;
    }

    /// <summary>Sent for a touch beside the board.</summary>
    public class Canceled : MessageBase
    {
        public PointI TargetCell;
    }

    /// <summary>Sent for every touch, even while the board takes no moves.</summary>
    public class Clicked : MessageBase;
    public class StateChanged : MessageBase;

    bool IsAllowed(PointI cell) => !isLessonWaiting && !isLessonPausing && (!isRestricted || allowedCells.Contains(cell));

    void DispatchTap(PointI cell)
    {
        if (!IsAllowed(cell)) return;
        tapMsg.TargetCell = cell;
        Send(tapMsg);
    }

    void DispatchSwipe(PointI from, PointI dir, bool isRightButton)
    {
        isDragged = true;
        (swipeMsg.TargetCell, swipeMsg.OtherCell, swipeMsg.IsRightButton) = (from, from + dir, isRightButton);
        if (!isSwapProhibited && IsAllowed(from) && IsAllowed(from + dir)) Send(swipeMsg);
        Reset();
    }

    void DispatchDoubleTap(PointI cell)
    {
        if (isBurstProhibited || !IsAllowed(cell)) return;
        doubleTapMsg.TargetCell = cell;
        Send(doubleTapMsg);
    }

    static void Send(MessageBase msg)
    {
        if (Receiver != null) msg.DispatchTo(Receiver);
        else msg.Dispatch();
    }

    [Handler]
    void Handler(StageTutorial.RestrictControlBegin msg)
    {
        allowedCells.AddRange(msg.ControlCells);
        (isRestricted, isSwapProhibited, isBurstProhibited) = (true, msg.ProhibitSwap, msg.ProhibitBurst);
    }

    [Handler]
    void Handler(StageTutorial.RestrictControlEnd msg)
    {
        allowedCells.Clear();
        isRestricted = isSwapProhibited = isBurstProhibited = false;
    }

    [Handler] void Handler(StageTutorial.TutorialWaitForStableBegin msg) => isLessonWaiting = true;
    [Handler] void Handler(StageTutorial.TutorialWaitForStableEnd msg) => isLessonWaiting = false;
    [Handler] void Handler(StageTutorial.TutorialDelayBegin msg) => isLessonPausing = true;
    [Handler] void Handler(StageTutorial.TutorialDelayEnd msg) => isLessonPausing = false;
}
