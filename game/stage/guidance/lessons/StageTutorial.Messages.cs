namespace Varnok;

// The part of a lesson with its messages to the dark mask, the hints, the input and the panels.
public partial class StageTutorial
{
    public abstract class TutorialMessageBase : MessageBase;

    /// <summary>Sent to darken everything except these cells and the highlighted parts of the panels.</summary>
    public class FocusingBegin : TutorialMessageBase
    {
        public List<PointI> Cells = [];
        public bool HighlightActionCount, HighlightObjectiveGroup, HighlightEraserButton, HighlightScissorsButton, HighlightHammerButton;
    }

    public class FocusingEnd : TutorialMessageBase;

    /// <summary>Sent to show these pieces as a hint, instead of the usual hints.</summary>
    public class RecommendBegin : TutorialMessageBase
    {
        /// <summary>The cells of the pieces, each with the direction in which the piece nudges.</summary>
        public Dictionary<PointI, PointI> Cells = [];
    }

    public class RecommendEnd : TutorialMessageBase
    {
        public bool StartAdvise;
    }

    public class RestrictControlBegin : TutorialMessageBase
    {
        /// <summary>The only cells that the player can touch.</summary>
        public List<PointI> ControlCells = [];
        public bool ProhibitSwap, ProhibitBurst;
    }

    public class RestrictControlEnd : TutorialMessageBase;

    /// <summary>Sent to make the next butterfly fly to one of these cells.</summary>
    public class FixAimTargetUpdated : TutorialMessageBase
    {
        public List<PointI> Cells = [];
    }

    public class DrawArrowBegin : TutorialMessageBase
    {
        public bool ActionCount, EraserButton, ScissorsButton, HammerButton;
    }

    public class DrawArrowEnd : TutorialMessageBase;

    /// <summary>Sent when a step about a tool begins.</summary>
    public class ItemTutorialBegin : TutorialMessageBase
    {
        public TutorialClearCondition Condition;
    }

    public class ItemTutorialEnd : TutorialMessageBase;

    /// <summary>Sent when a pause before or after a step begins.</summary>
    public class TutorialDelayBegin : TutorialMessageBase;

    public class TutorialDelayEnd : TutorialMessageBase
    {
        public bool StartAdvise;
    }

    /// <summary>Sent when a step has ended and the board still moves.</summary>
    public class TutorialWaitForStableBegin : TutorialMessageBase;
    public class TutorialWaitForStableEnd : TutorialMessageBase;
}
