/*
 * Supplies what the shared button leaves open for the eraser; the base class handles clicks, look
 * and state, and asks these overrides for the eraser's answers.
 */
namespace Varnok;

public class EraserButton : ItemButton
{
    readonly StageTutorial.EraserUsableQuery usableQuery = new();
    readonly StageTutorial.EraserCancelableQuery cancelableQuery = new();

    /// <summary>Lets the button pulse to catch the player's attention.</summary>
    public class FocusingCall : MessageBase;

    public override ItemType ItemType => ItemType.Eraser;
    protected override string LockedTutorial => "tutorial_booster1Locked";

    /// <summary>
    /// Asked on a click while the button is unlocked and inactive; if either part is false, the
    /// eraser is neither armed nor offered for purchase.
    /// </summary>
    protected override bool IsUsable() => usableQuery.Query() && usableQuery.IsUsable;
    protected override bool IsCancelable() => cancelableQuery.Query() && cancelableQuery.IsCancelable;
    protected override bool IsHiddenBy(Focusing.FocusingBegin focus) => focus.IsHideEraserButton;
    protected override bool IsPointedAtBy(StageTutorial.DrawArrowBegin arrows) => arrows.EraserButton;

    [Handler] void Handler(FocusingCall msg) => CallForAttention();
}
