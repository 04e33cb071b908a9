/*
 * Binds the shared tool button to the scissors, whose count, lock and lesson answers the base
 * class looks up through these overrides.
 */
namespace Varnok;

public class ScissorsButton : ItemButton
{
    readonly StageTutorial.ScissorsUsableQuery usableQuery = new();
    readonly StageTutorial.ScissorsCancelableQuery cancelableQuery = new();

    /// <summary>Lets the button pulse to catch the player's attention.</summary>
    public class FocusingCall : MessageBase;

    public override ItemType ItemType => ItemType.Scissors;
    protected override string LockedTutorial => "tutorial_booster5Locked";

    protected override bool IsUsable() => usableQuery.Query() && usableQuery.IsUsable;
    protected override bool IsCancelable() => cancelableQuery.Query() && cancelableQuery.IsCancelable;
    /// <summary>
    /// A true answer masks the button until FocusingEnd; a later FocusingBegin answered with false
    /// doesn't lift the mask, because the base class combines them with |=.
    /// </summary>
    protected override bool IsHiddenBy(Focusing.FocusingBegin focus) => focus.IsHideScissorsButton;
    protected override bool IsPointedAtBy(StageTutorial.DrawArrowBegin arrows) => arrows.ScissorsButton;

    [Handler] void Handler(FocusingCall msg) => CallForAttention();
}
