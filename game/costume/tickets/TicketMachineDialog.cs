/*
 * Runs the ticket machine's dialog around its two buttons, one for free tickets after a cooldown
 * and one for an advert. KeepUpdating refreshes both once a second, and their click handlers lead
 * to ProcessReceiveTicket, which takes the tickets and starts the presentation. InAnimation lowers
 * the shared canvas below the player status, so that the ticket counter stays visible, and
 * OutAnimation or OnCleanup must restore it. Both buttons share one tutorial arrow, and the
 * showing and hiding of the speech bubble share one chore.
 */
using System.Collections;

namespace Varnok;

/// <summary>The dialog of the ticket machine, with Reruz beside it. One button gives free tickets, the other those for an advert.</summary>
public partial class TicketMachineDialog : Dialog
{
    const string TICKET_AD = "TICKET_AD", KEEPER_ID = "reruz", CANVAS = "UIRoot/DialogCanvas";
    const string AD_BUTTON = "ScreenArea/AdWatchButton";
    const float BUBBLE_DELAY = 0.3f, BUBBLE_ANIMATION_DURATION = 0.2f, SMALL_BUBBLE = 0.1f;

    /// <summary>The position and size at which Reruz is seen from the knees up, below the speech bubble.</summary>
    static readonly Vector3 keeperPosition = new(-130, -495, 0), keeperScale = new(62);

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly Canvas statusCanvas = null!;

    [Injection] readonly TicketMachineModule module = null!;
    [Injection] readonly AdModule adModule = null!;

    [Managed] UICharacterEffect uiCharacterEffect = null!;
    [Managed] Chore? updateChore, bubbleChore;
    [Managed] SceneNode? tutorialArrow;

    /// <summary>The normal sorting order of the dialogs' canvas; null unless this dialog has moved it below the ticket counter.</summary>
    int? savedSortingOrder;

    public string OkButtonStr { get; private init; } = "";
    public override string TemplateName => "UI/TicketMachineDialog";

    /// <summary>
    /// Blocks both ticket buttons while the machine runs, so that a presentation isn't started over
    /// a running one.
    /// </summary>
    bool TakesClicks => IsInteractable && !IsPresenting;

    public static TicketMachineDialog Show(string ok, DialogOptions options)
    {
        var dialog = new TicketMachineDialog { OkButtonStr = ok, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    public static bool IsTicketMachineTutorial() => TownTutorial.GetCurrentKind() == TownTutorial.Kind.ReceiveTicket;

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        uiCharacterEffect = new();
        uiCharacterEffect.Setup();
        if (adModule.IsActive(AdKind.BonusTicket) && adModule.IsAvailable(AdKind.BonusTicket)) adModule.Load(AdKind.BonusTicket);
        SetText("OkButton/Text", OkButtonStr);
        Find("BubbleBox").SetActive(false);
        updateChore = Chore.Execute(KeepUpdating);
        return true;
    }

    protected override void OnCleanup()
    {
        // Repeats the release and the restoring of OutAnimation, for a dialog that is removed
        // without it. After OutAnimation, these two calls find nothing left to undo.
        StopPresentation();
        RestoreSortingOrder();
        Smart.Cleanup(ref tutorialArrow);
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        // Keeps a value already saved, since the canvas would by then be lowered and its normal
        // order lost.
        savedSortingOrder ??= canvas.SortingOrder;
        // Comes before the character, the bubble and the effects, whose orders are counted from
        // this one: with 10 for the status canvas, this is 9 and the bubble gets 11.
        canvas.SortingOrder = statusCanvas.SortingOrder - 1;
        ResetPresentation();
        new UICharacterEffect.Show
        {
            ShowLeft = false, ShowRightForce = true, RightCharacterId = KEEPER_ID, SortingOrder = canvas.SortingOrder + 1,
            RightCharacterPosition = keeperPosition, CharacterScale = keeperScale,
        }.DispatchTo(uiCharacterEffect);
        PlayBubble(ShowBubble(BUBBLE_DELAY));
        yield return base.InAnimation();
        // The bubble takes 0.3 + 0.2 seconds, and the opening isn't over until it has finished or
        // been cancelled.
        yield return WaitFor.Condition(() => bubbleChore is not { IsExecuting: true });
    }

    protected override IEnumerator OutAnimation()
    {
        StopPresentation();
        new UICharacterEffect.Hide().DispatchTo(uiCharacterEffect);
        PlayBubble(HideBubble());
        yield return base.OutAnimation();
        // Reruz and the dark background take a little longer, and the counter must stay in front of them until then.
        yield return WaitFor.GameSeconds(UICharacterEffect.TWEENING_TIME - DialogAnimation.DIALOG_ANIMATION_DURATION);
        RestoreSortingOrder();
    }

    protected override void OnBackKey()
    {
        if (MayLeave()) Cancel(DialogCancelType.Cancel);
    }

    /// <summary>
    /// Closing is refused during the tutorial, and while the tickets wait for the tap. A running
    /// machine alone doesn't prevent it, and OutAnimation then stops the presentation.
    /// </summary>
    bool MayLeave() => IsInteractable && !onWaitingContinue && !IsTicketMachineTutorial();

    RectTransform Find(string path) => Tr.FindChildByPath<RectTransform>(path)!;

    void RestoreSortingOrder()
    {
        if (savedSortingOrder is { } order) canvas.SortingOrder = order;
        savedSortingOrder = null;
    }

    /// <summary>Updates the buttons every second until the dialog closes; after that, the town may not exist any more.</summary>
    IEnumerator KeepUpdating()
    {
        while (!IsClose)
        {
            UpdateOkButton();
            UpdateAdButton();
            Find("ScreenArea/Back").SetActive(!IsTicketMachineTutorial());
            yield return WaitFor.GameSeconds(1);
        }
    }

    void UpdateOkButton()
    {
        var isDue = module.CanReceiveTicket();
        SetText("Timer/TimeText", isDue ? I18N.GetText("desc_ticketMachine04") : I18N.GetLocalizedTimeSpan(module.GetRemainCooldownTime()));
        Find("Timer/Icon").SetActive(!isDue);
        Find("OkButton").GetComponent<Button>()!.Interactable = isDue;
        // This runs every second, and ??= keeps it from making a new arrow each time.
        if (isDue && IsTicketMachineTutorial()) tutorialArrow ??= HintArrow.Point(Find("OkButton/ArrowAnchor"), HintArrow.LEFT);
    }

    void UpdateAdButton()
    {
        var isOffered = !IsTicketMachineTutorial() && adModule.IsActive(AdKind.BonusTicket);
        Find(AD_BUTTON).SetActive(isOffered);
        // Leaves before the Cleanup below, so an arrow that points at the OkButton in the tutorial
        // stays.
        if (!isOffered) return;
        var isAvailable = adModule.IsAvailable(AdKind.BonusTicket);
        Find(AD_BUTTON + "/Icon_tv_on").SetActive(isAvailable);
        Find(AD_BUTTON + "/Caption").SetActive(isAvailable);
        Find(AD_BUTTON + "/Icon_tv_off").SetActive(!isAvailable);
        Find(AD_BUTTON + "/Goldbg").SetActive(!isAvailable);
        if (!isAvailable)
        {
            SetText(AD_BUTTON + "/Goldbg/Text", I18N.GetLocalizedTimeSpan(adModule.GetNextResetTime(AdKind.BonusTicket) - TimeModule.Now()));
            // Nothing can be watched now, so the hint goes; it returns with the next advert unless
            // TICKET_AD is cleared.
            Smart.Cleanup(ref tutorialArrow);
        }
        else if (!Tutorial.IsCleared(TICKET_AD)) tutorialArrow ??= HintArrow.Point(Find(AD_BUTTON + "/ArrowAnchor"), HintArrow.LEFT);
    }

    void PlayBubble(IEnumerator movement)
    {
        // Showing and hiding set the same scale and alpha, so the earlier movement must end before
        // the next begins.
        bubbleChore.SafeCancel();
        bubbleChore = Chore.Execute(movement);
    }

    IEnumerator ShowBubble(float delay)
    {
        yield return WaitFor.GameSeconds(delay);
        var bubble = Find("BubbleBox");
        bubble.SetActive(true);
        bubble.GetComponent<Canvas>()!.SortingOrder = canvas.SortingOrder + 2;
        yield return TweenAnimation.Over(BUBBLE_ANIMATION_DURATION, rate => SetBubble(Easing.BackOut(rate), textAlpha: Easing.SineIn(rate)));
    }

    IEnumerator HideBubble()
    {
        // BackIn first dips below 0, so the bubble grows a little before it shrinks.
        yield return TweenAnimation.Over(BUBBLE_ANIMATION_DURATION, rate => SetBubble(1 - Easing.BackIn(rate), textAlpha: 1 - Easing.SineOut(rate)));
        Find("BubbleBox").SetActive(false);
    }

    void SetBubble(float growth, float textAlpha)
    {
        // Growth 0 gives a scale of 0.1, 0.5 gives 0.55 and 1 the full size.
        Find("BubbleBox").LocalScale = new(float.Lerp(SMALL_BUBBLE, 1, growth));
        Find("BubbleBox/Text").GetComponent<CanvasGroup>()!.Alpha = textAlpha;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        // The cooldown is checked again, as the button's state can be up to a second old.
        if (!TakesClicks || !module.CanReceiveTicket()) return;
        SoundModule.PlaySound("ButtonClick");
        if (IsTicketMachineTutorial())
        {
            Smart.Cleanup(ref tutorialArrow);
            new TownTutorial.FinishCall { Kind = TownTutorial.Kind.ReceiveTicket }.Dispatch();
        }
        ProcessReceiveTicket(adReward: false);
    }

    [Handler("./AdWatchButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_AdWatchButton(InputAssistant.Clicked msg)
    {
        if (!TakesClicks) yield break;
        SoundModule.PlaySound("ButtonClick");
        // A click on the advert button with the arrow showing counts as having understood the
        // hint, so UpdateAdButton doesn't bring it back.
        if (tutorialArrow != null) Tutorial.AddCleared(TICKET_AD);
        Smart.Cleanup(ref tutorialArrow);
        if (!adModule.IsAvailable(AdKind.BonusTicket))
        {
            yield return BasicDialog.Wait(I18N.GetText("desc_waitForAd"), I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
            yield break;
        }
        if (!adModule.Show(AdKind.BonusTicket)) yield break;
        // Kept in a variable, since its Message tells afterwards whether tickets are due.
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        yield return finished;
        // The dialog may no longer be usable by now; ProcessReceiveTicket checks that itself.
        if (finished.Message.Success) ProcessReceiveTicket(adReward: true);
    }

    [Handler("./Back")]
    void Handler_Back(InputAssistant.Clicked msg)
    {
        if (MayLeave()) CancelByButton(DialogCancelType.Cancel);
    }
}
