using System.Collections;
using static Varnok.CharacterAnimation;

namespace Varnok;

/// <summary>
/// The base of the dialogs at the beginning and the end of an episode: a title pops up, the two partners cheer, and when everything was
/// shown, a click anywhere goes on. It lies behind status bar and menu, so that gifts can fly there.
/// </summary>
public abstract class EpisodeDialog : Dialog
{
    const float CHARACTER_ANIMATION_DELAY = 0.2f, POP_DURATION = 0.5f, PUT_AWAY_DURATION = 0.3f;

    static readonly Vector3 popStartScale = new(0.3f, 0.3f, 1);

    [SceneObject("UIRoot/DialogCanvas")] protected readonly Canvas canvas = null!;
    [SceneObject("UIRoot/TownMenuCanvas")] protected readonly Canvas menuCanvas = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas")] protected readonly Canvas statusCanvas = null!;

    /// <summary>The routines that run beside the opening. All of them end with the dialog.</summary>
    [Managed] protected readonly List<Chore> chores = [];

    [Managed] UICharacterEffect? uiCharacterEffect;
    int? originalSortingOrder;
    bool isClosable;

    protected string Tag => ToString()!;
    protected Transform TitleTr => Tr.FindChildByName("Title")!;

    protected static IEnumerator PopUp(Transform tr)
    {
        tr.SetActive(true);
        yield return TweenAnimation.Play(TweenAnimation.Scale(tr, popStartScale, Vector3.One, POP_DURATION, Easing.BackOut));
    }

    protected static IEnumerator PutAway(Transform tr) => TweenAnimation.Play(TweenAnimation.Scale(tr, Vector3.One, Vector3.Zero, PUT_AWAY_DURATION, Easing.BackIn));

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        uiCharacterEffect = new UICharacterEffect();
        uiCharacterEffect.Setup();
        return true;
    }

    protected override void OnCleanup()
    {
        GiveBack();
        base.OnCleanup();
    }

    /// <summary>Shows the dialog's own part. Ends when the player may go on.</summary>
    protected abstract IEnumerator ShowContents();

    protected abstract IEnumerator HideContents();

    /// <summary>Called at the click with which the player goes on.</summary>
    protected virtual void OnTapped() => Cancel(DialogCancelType.Cancel);

    protected sealed override IEnumerator InAnimation()
    {
        originalSortingOrder ??= canvas.SortingOrder;
        canvas.SortingOrder = Math.Min(statusCanvas.SortingOrder, menuCanvas.SortingOrder) - 1;
        Tr.SetChildActiveByName("Notice", active: false);
        Tr.SetActive(true);
        chores.ExecuteAndAdd(PopUp, TitleTr);
        chores.ExecuteAndAdd(ShowCharacter);
        yield return ShowContents();
        isClosable = true;
        Tr.SetChildActiveByName("Notice", active: true);
    }

    protected sealed override IEnumerator OutAnimation()
    {
        isClosable = false;
        chores.CancelAndClearAll();
        uiCharacterEffect!.PlayCharacterAnimation(AnimType.Standing, AnimType.Standing, AnimType.None, AnimType.None);
        new UICharacterEffect.Hide().DispatchTo(uiCharacterEffect);
        yield return HideContents();
        Tr.SetActive(false);
        Tr.LocalScale = Vector3.One;
        GiveBack();
    }

    protected override void OnBackgroundTouched() => Tap();

    /// <summary>Treats Escape like a click, so that it can't cut the gift short.</summary>
    protected override void OnBackKey() => Tap();

    protected void Tap()
    {
        if (!isClosable) return;
        isClosable = false;
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        OnTapped();
    }

    IEnumerator ShowCharacter()
    {
        yield return WaitFor.GameSeconds(CHARACTER_ANIMATION_DELAY);
        yield return StoryPair.Enter(uiCharacterEffect!, canvas.SortingOrder + 2);
        uiCharacterEffect!.PlayCharacterAnimation(AnimType.Success, AnimType.Success, AnimType.None, AnimType.None);
    }

    void GiveBack()
    {
        if (originalSortingOrder is not { } order) return;
        originalSortingOrder = null;
        canvas.SortingOrder = order;
        TownHud.SetVisible(Tag, isVisible: true);
    }
}
