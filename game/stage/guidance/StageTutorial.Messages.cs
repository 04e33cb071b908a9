namespace Varnok;

/// <summary>What a lesson asks of the hints, the input and the panels.</summary>
public partial class StageTutorial
{
    public abstract class TutorialMessageBase : MessageBase;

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
