/*
 * Fits the shared tool button to the hammer, while the base class keeps the state and decides when
 * to ask for the answers given here.
 */
namespace Varnok;

public class HammerButton : ItemButton
{
    readonly StageTutorial.HammerUsableQuery usableQuery = new();
    readonly StageTutorial.HammerCancelableQuery cancelableQuery = new();

    /// <summary>Lets the button pulse to catch the player's attention.</summary>
    public class FocusingCall : MessageBase;

    public override ItemType ItemType => ItemType.Hammer;
    protected override string LockedTutorial => "tutorial_booster6Locked";

    protected override bool IsUsable() => usableQuery.Query() && usableQuery.IsUsable;
    /// <summary>
    /// Asked on a click on the active button and on ItemModule.Cancel; UseFinished, disabled input
    /// and the stage's end put the hammer away without asking.
    /// </summary>
    protected override bool IsCancelable() => cancelableQuery.Query() && cancelableQuery.IsCancelable;
    protected override bool IsHiddenBy(Focusing.FocusingBegin focus) => focus.IsHideHammerButton;
    protected override bool IsPointedAtBy(StageTutorial.DrawArrowBegin arrows) => arrows.HammerButton;

    [Handler] void Handler(FocusingCall msg) => CallForAttention();
}
