/*
 * Runs a dialog of one or two pages and reports the answer as a confirmation or a cancellation.
 * Setup finds both pages and shows the first, and the opening animation then brings in the
 * characters through a separate chore. With IsTypeA, a no on the first page turns to the second,
 * where either answer cancels. Otherwise a no or the close button cancels at once.
 */
using System.Collections;
using static Varnok.CharacterAnimation;

namespace Varnok;

/// <summary>Lets the two partners ask whether the player likes the game. Only a yes on the first page confirms it.</summary>
public class EvaluationDialog : Dialog
{
    const float CHARACTER_ANIMATION_DELAY = 0.2f;

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas canvas = null!;
    [Managed] Chore? characterChore;
    [Managed] UICharacterEffect? uiCharacterEffect;
    Transform dialog0 = null!, dialog1 = null!;

    /// <summary>Whether a no leads to a second page. The other variant only has one page, with a close button.</summary>
    public bool IsTypeA { get; init; }

    public override string TemplateName => "UI/EvaluationDialog";

    /// <summary>
    /// The page isn't stored anywhere else: the active state of the first page's node decides what
    /// the buttons do, so ShowPage must switch both pages together.
    /// </summary>
    bool IsOnFirstPage => dialog0.Node.ActiveSelf;

    public static EvaluationDialog Show(bool isTypeA, DialogOptions options)
    {
        var dialog = new EvaluationDialog { IsTypeA = isTypeA, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        dialog0 = Tr.FindChildByName("Dialog_0")!;
        dialog1 = Tr.FindChildByName("Dialog_1")!;
        ShowPage(isFirst: true);
        Tr.SetChildActiveByName("CloseButton", !IsTypeA);
        uiCharacterEffect = new UICharacterEffect();
        uiCharacterEffect.Setup();
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        // The characters enter in their own chore, so the dialog's opening animation doesn't wait
        // for them.
        characterChore = Chore.Execute(ShowCharacters);
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        // The entrance is cancelled before the characters are hidden; otherwise, on a quick close,
        // it could still bring them in after its delay of 0.2 seconds.
        characterChore.SafeCancel();
        new UICharacterEffect.Hide().DispatchTo(uiCharacterEffect!);
        return base.OutAnimation();
    }

    IEnumerator ShowCharacters()
    {
        yield return WaitFor.GameSeconds(CHARACTER_ANIMATION_DELAY);
        // One above the canvas's sorting order, for example 11 over 10, draws the characters in
        // front of the dialog.
        yield return StoryPair.Enter(uiCharacterEffect!, canvas.SortingOrder + 1);
        uiCharacterEffect!.PlayCharacterAnimation(AnimType.Change, AnimType.Change5, AnimType.Standing, AnimType.Standing);
    }

    void ShowPage(bool isFirst)
    {
        dialog0.SetActive(isFirst);
        dialog1.SetActive(!isFirst);
    }

    void Decline(DialogCancelType cancelType)
    {
        SoundModule.PlaySound("ButtonClick");
        if (IsTypeA && IsOnFirstPage) ShowPage(isFirst: false);
        else Cancel(cancelType);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        // The same button confirms on the first page but only closes the dialog as cancelled on
        // the second.
        if (IsOnFirstPage) ConfirmByButton(DialogConfirmType.Ok);
        else CancelByButton(DialogCancelType.Cancel);
    }

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => Decline(DialogCancelType.Cancel);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => Decline(DialogCancelType.Close);
}
