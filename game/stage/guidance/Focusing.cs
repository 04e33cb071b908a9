/*
 * Declares the messages that begin, update and end a focus, carrying the cells, the panels and
 * buttons to hide, and the alpha. The entity itself does nothing on setup or cleanup.
 */
namespace Varnok;

/// <summary>Darkens everything but a few cells.</summary>
public class Focusing : ResettableEntity
{
    /// <summary>What is hidden is darkened, too.</summary>
    public class FocusingBegin : MessageBase
    {
        public bool IsHideClearInfoPanel, IsHideActionCount, IsHideObjectiveGroup, IsHideStageNumberPanel;
        public bool IsHideEraserButton, IsHideScissorsButton, IsHideHammerButton;
        public List<PointI> Cells = [];
    }

    public class FocusingUpdate : MessageBase
    {
        public float Alpha;
    }

    public class FocusingEnd : MessageBase;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
