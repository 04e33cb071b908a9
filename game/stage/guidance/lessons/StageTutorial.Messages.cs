namespace Varnok;

/// <summary>What a lesson asks of the mask, the hints, the input and the panels.</summary>
public partial class StageTutorial
{
    public abstract class TutorialMessageBase : MessageBase;

    /// <summary>All is to be dark but these cells and the highlighted parts of the panels.</summary>
    public class FocusingBegin : TutorialMessageBase
    {
        public List<PointI> Cells = [];
        public bool HighlightActionCount, HighlightObjectiveGroup, HighlightEraserButton, HighlightScissorsButton, HighlightHammerButton;
    }

    public class FocusingEnd : TutorialMessageBase;

    /// <summary>These pieces nudge instead of a hint.</summary>
    public class RecommendBegin : TutorialMessageBase
    {
        /// <summary>Each with its direction.</summary>
        public Dictionary<PointI, PointI> Cells = [];
    }

    public class RecommendEnd : TutorialMessageBase
    {
        public bool StartAdvise;
    }

    public class RestrictControlBegin : TutorialMessageBase
    {
        /// <summary>The only cells that may be touched.</summary>
        public List<PointI> ControlCells = [];
        public bool ProhibitSwap, ProhibitBurst;
    }

    public class RestrictControlEnd : TutorialMessageBase;

    /// <summary>The next butterfly is to fly to one of these cells.</summary>
    public class FixAimTargetUpdated : TutorialMessageBase
    {
        public List<PointI> Cells = [];
    }

    public class DrawArrowBegin : TutorialMessageBase
    {
        public bool ActionCount, EraserButton, ScissorsButton, HammerButton;
    }

    public class DrawArrowEnd : TutorialMessageBase;

    /// <summary>A step about a tool begins.</summary>
    public class ItemTutorialBegin : TutorialMessageBase
    {
        public TutorialClearCondition Condition;
    }

    public class ItemTutorialEnd : TutorialMessageBase;

    /// <summary>A pause before or after a step.</summary>
    public class TutorialDelayBegin : TutorialMessageBase;

    public class TutorialDelayEnd : TutorialMessageBase
    {
        public bool StartAdvise;
    }

    /// <summary>A step has ended, but the board still moves.</summary>
    public class TutorialWaitForStableBegin : TutorialMessageBase;
    public class TutorialWaitForStableEnd : TutorialMessageBase;
}
