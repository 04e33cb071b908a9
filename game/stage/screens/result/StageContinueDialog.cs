/*
 * Runs the dialog that offers to continue a stage. Show fills in the offer before DialogModule
 * sets the dialog up, as OnSetup reads it to fill the labels, objectives and boosters. The player
 * then confirms by paying, confirms by watching an advert, or declines; after a confirmation,
 * IsAdWatched tells the caller which way it was. Two bubbles share the place beside the partner,
 * failCountBubble and the warning in infoBubble, so one is hidden when the other shows.
 */
using System.Collections;

namespace Varnok;

/// <summary>Offers more moves for coins or an advert, and shows what is still missing. The caller takes the coins.</summary>
public class StageContinueDialog : Dialog
{
    const string CONTINUE_AD = "CONTINUE_AD";
    const float BUBBLE_PAUSE = 0.2f;

    /// <summary>
    /// Needs an entry for each booster type that an offer can contain, as the lookup in
    /// ShowBonusBoosters throws for a missing key.
    /// </summary>
    static readonly Dictionary<BoosterType, string> boosterSprites = new()
    {
        [BoosterType.LineBomb] = "Tile/Bomb_Horizontal",
        [BoosterType.RoundBomb] = "Tile/Bomb_Round",
        [BoosterType.CubeBomb] = "Tile/Bomb_Cube",
        [BoosterType.Eraser] = "UI/eraser",
        [BoosterType.Scissors] = "UI/scissors",
    };

    readonly InfoBubble infoBubble = new();

    [Injection] readonly StageData stageData = null!;
    /// <summary>
    /// Null when the caller allows no advert or AdOffer.Create finds none of this kind; the button
    /// is then hidden.
    /// </summary>
    [Managed] AdOffer? adOffer;
    Transform failCountBubble = null!;

    public required ContinueInfo Offer { get; init; }
    public required ObjectiveSummary Summary { get; init; }
    public required StagePlayInfo PlayInfo { get; init; }
    public required bool AdAvailable { get; init; }

    /// <summary>Whether the player has watched an advert instead of paying.</summary>
    public bool IsAdWatched { get; private set; }

    public override string TemplateName => "UI/StageContinueDialog";

    /// <summary>
    /// While an advert runs, its result decides about the dialog, so paying and declining are both
    /// blocked.
    /// </summary>
    bool IsBusy => adOffer is { IsRunning: true };

    public static StageContinueDialog Show(ContinueInfo offer, ObjectiveSummary summary, StagePlayInfo playInfo, bool adAvailable)
    {
        var dialog = new StageContinueDialog
        {
            Offer = offer, Summary = summary, PlayInfo = playInfo, AdAvailable = adAvailable, Options = DialogOptions.AutoClose
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        // Part and Label search below Tr, so the base class has to set the dialog up first.
        if (!base.OnSetup(parentTr)) return false;
        failCountBubble = Part("FailCountBubble");
        failCountBubble.SetActive(false);
        Part("PopupBg").ShowOnlyChild(PlayInfo.IsDifficultStage() ? "Hard" : "Normal");
        Label("GoldValueText").Value = $"{Offer.Cost}";
        Label("MovesCount").Value = $"{Offer.BonusAction}";
        ShowMoves(Label("MovesText"), Offer);
        ShowObjective(Part("Objective1"), Summary.First);
        ShowObjective(Part("Objective2"), Summary.Second);
        ShowBonusBoosters();

        var adButton = Part("AdWatchButton");
        adOffer = AdAvailable ? AdOffer.Create(AdKind.LevelContinue, adButton, CONTINUE_AD) : null;
        adButton.SetActive(adOffer != null);
        // The advert has its own offer, so its number of moves comes from ForAdvert and not from
        // Offer.
        ShowMoves(adButton.FindChildByPath<Text>("Text")!, ContinueInfo.ForAdvert);
        adOffer?.ShowArrow(Part("ArrowAnchor"));
        return infoBubble.Setup();
    }

    protected override void OnCleanup()
    {
        adOffer?.Cleanup();
        infoBubble.Cleanup();
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        failCountBubble.SetActive(false);
        yield return base.InAnimation();
        // The buttons work now, but the bubble must wait until the partner is in place.
        IsInteractable = true;
        // The player can already decline during this pause. If that brings up the warning,
        // failCountBubble stays hidden below.
        yield return WaitFor.Seconds(BUBBLE_PAUSE);
        PlaceBubble();
        failCountBubble.SetActive(!infoBubble.IsVisible);
    }

    protected override IEnumerator OutAnimation()
    {
        failCountBubble.SetActive(false);
        if (infoBubble.IsVisible)
        {
            infoBubble.Hide();
            // Gives the warning time to go before the window itself moves away.
            yield return WaitFor.Seconds(BUBBLE_PAUSE);
        }
        yield return base.OutAnimation();
    }

    /// <summary>
    /// Takes the same way as the close button, but without its click sound.
    /// </summary>
    protected override void OnBackKey() => Decline();

    static void ShowMoves(Text label, ContinueInfo offer) =>
        TextExForLocalize.SetLocalizedFormatText(label, "label_extraMoves", $"{offer.BonusAction}");

    static void ShowObjective(Transform slot, ObjectiveResult goal)
    {
        slot.SetActive(goal.Info.ObjectiveType != ObjectiveType.None);
        // An empty slot is hidden and has no sprite or count to fill in.
        if (goal.Info.ObjectiveType == ObjectiveType.None) return;
        slot.GetComponent<Image>()!.Sprite = Objective.GetSprite(goal.Info);
        slot.SetChildActiveByName("CompletedMark", goal.IsCompleted);
        slot.SetChildActiveByName("Count", !goal.IsCompleted);
        slot.FindChildByName<Text>("CountText")!.Value = $"{goal.RemainCount}";
    }

    void ShowBonusBoosters()
    {
        // An empty array hides the plus sign and the whole bonus side.
        var boosters = Offer.BonusBoosters;
        Part("BonusPlus").SetActive(boosters.Length > 0);
        var slots = Part("BonusBoosterGroup");
        var bonus = (RectTransform)slots.Parent!;
        bonus.SetActive(boosters.Length > 0);
        // With fewer boosters than slots, this side is as wide as the one with the moves.
        if (boosters.Length < slots.ChildCount) bonus.SizeDelta = bonus.SizeDelta with { X = ((RectTransform)Part("Moves")).SizeDelta.X };
        // Goes through the slots, not the boosters: with two boosters and three slots, slots 0 and
        // 1 get a picture and slot 2 is hidden. Boosters beyond the last slot aren't shown.
        for (var i = 0; i < slots.ChildCount; i++)
        {
            slots.GetChild(i).SetActive(i < boosters.Length);
            if (i >= boosters.Length) continue;
            slots.GetChild(i).FindChildByName<Image>("BoosterImage")!.Sprite = Resources.Load<Sprite>(boosterSprites[boosters[i]]);
        }
    }

    void PlaceBubble() => failCountBubble.Position = StagePartner.BubblePosition;

    /// <summary>
    /// The names must exist in the template, since the result is used without a check for null.
    /// </summary>
    Transform Part(string name) => Tr.FindChildByName(name)!;
    Text Label(string name) => Tr.FindChildByName<Text>(name)!;

    /// <summary>Cancels the dialog. If an event would lose something, the first call only warns the player.</summary>
    void Decline()
    {
        // Ignores the call during an advert, while the warning is still playing, and after the
        // dialog has been answered. A second tap therefore can't skip the warning.
        if (IsBusy || infoBubble.IsExecuting || IsConfirmed || IsCanceled) return;
        // When a warning is given, the dialog stays open and the player has to decline once more.
        if (StagePartner.WarnOfLoss(infoBubble, stageData)) failCountBubble.SetActive(false);
        else Cancel(DialogCancelType.Cancel);
    }

    /// <summary>The partner stays at the edge of the window, and the dialog in its middle.</summary>
    [Handler]
    void Handler(UIRoot.Changed msg)
    {
        // While the dialog closes, the partner may be gone.
        if (failCountBubble.Node.ActiveSelf) PlaceBubble();
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (!IsBusy) ConfirmByButton(DialogConfirmType.Ok);
    }

    [Handler("./AdWatchButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_AdWatchButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The button is active only with an offer, so adOffer isn't null here. If no advert is
        // ready, the dialog stays as it was.
        if (!adOffer!.Accept()) yield break;
        yield return adOffer.Watch();
        // Result is null if the advert didn't start and false if it was broken off. Both leave the
        // dialog open, so the player can still pay, try again or decline.
        IsAdWatched = adOffer.Result == true;
        // Comes after IsAdWatched is set, so that a caller who sees the confirmation doesn't take
        // coins for it.
        if (IsAdWatched) Confirm(DialogConfirmType.Ok);
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        Decline();
    }
}
