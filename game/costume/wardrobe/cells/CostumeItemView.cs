/*
 * Draws one costume in a list and starts its purchase when it is chosen a second time. OnSetup
 * stores the item and its price, starts loading the picture and sets the state; UpdateView then
 * redraws the tags and marks from State, Price and IsSelected. A click only notifies Receiver. The
 * selection comes back as a WardrobeCanvasController.Selected message, which the cell compares
 * with its own item. Cells are pooled, so OnCleanup must reset whatever the next use may not
 * inherit.
 */
using System.Collections;

namespace Varnok;

/// <summary>The cell of a costume in any list. Its owner sets <see cref="Receiver"/> to learn of clicks, and cleans it up.</summary>
public partial class CostumeItemView : PoolableEntity<Transform, CostumeItem, CostumeState>
{
    const string TEMPLATE = "Town/CostumeItem";
    const float FADE_SECONDS = 0.5f, LOCKED_ALPHA = 0.6f;

    [TemplatePool(TEMPLATE, null, "CostumeItem", RegisterDispatcher = true)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly Image image = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly CanvasGroup imageGroup = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Locked")] readonly RectTransform lockedTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Selected")] readonly RectTransform selectedTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag")] readonly RectTransform priceTagTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "LockedTag")] readonly RectTransform lockedTagTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "LockedTag/ProgressBar")] readonly RectTransform progressTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "LockedTag/ProgressBar/Gauge_0")] readonly Image progressGauge = null!;
    [TemplatePool(TEMPLATE, ChildPath = "LockedTag/ProgressBar/Text")] readonly Text progressText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/bgGold")] readonly RectTransform bgGold = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/bgEventTicket")] readonly RectTransform bgEventTicket = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/bgAdWatch")] readonly RectTransform bgAdWatch = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/bgAdWatch_Lock")] readonly RectTransform bgAdWatchLock = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/bgAdWatch_Lock/Text")] readonly Text timerText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "PriceTag/Text")] readonly Text priceText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "BuyTag")] readonly RectTransform buyTagTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "NewMark")] readonly RectTransform newMarkTr = null!;

    [Injection] readonly WardrobeModule wardrobeModule = null!;
    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly AdModule adModule = null!;

    [Managed] Chore? loadImageChore, timerChore, buyChore;

    readonly Selected selectedMsg = new();

    /// <summary>True when the player has seen the costume's mark as new; the mark is removed when the cell is cleaned up.</summary>
    public bool ReserveCostumeSeen;

    /// <summary>The character for whom the wardrobe shows the cell; null in other lists, where it is never marked as new.</summary>
    public Character? TargetCharacter;
    /// <summary>
    /// While this is null, clicks are ignored, without sound or haptics.
    /// </summary>
    public object? Receiver;

    /// <summary>Sent when the cell was clicked.</summary>
    public class Selected : MessageBase
    {
        public CostumeItemView View = null!;
    }

    public CostumeItem Item { get; private set; }
    public CostumeState State { get; private set; }
    public CostumeSalePrice Price { get; private set; }
    public bool IsSelected { get; private set; }
    public RectTransform Tr => tr;
    public RectTransform NewMarkTr => newMarkTr;
    public bool IsNew => newMarkTr.Node.ActiveSelf;

    /// <summary>
    /// Null without a target character, which turns off both showing the new mark and recording the
    /// costume as seen.
    /// </summary>
    string? SeenMarksId => TargetCharacter == null ? null : WardrobeModule.GetWearerId(TargetCharacter.CharacterId);

    /// <summary>Takes a cell from the pool and adds it as the last child of the parent.</summary>
    public static CostumeItemView Spawn(Transform parent, CostumeItem item, CostumeState state = CostumeState.Collected) =>
        EntityPool<CostumeItemView>.SpawnSetup(parent, item, state)!;

    public void SetState(CostumeState state)
    {
        State = state;
        UpdateView();
    }

    /// <summary>
    /// The order matters: UpdateSelected must follow UpdateNewMark, because it hides the mark again
    /// on a selected cell.
    /// </summary>
    public void UpdateView()
    {
        UpdatePriceTag();
        UpdateNewMark();
        UpdateProgress();
        UpdateSelected();
    }

    protected override bool OnSetup(Transform parent, CostumeItem costumeItem, CostumeState state)
    {
        Item = costumeItem;
        // Has to be read before SetState, whose redraw uses the price.
        Price = CostumePrice.GetPrice(costumeItem);
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        loadImageChore = Chore.Execute(LoadImageChore);
        // TargetCharacter is still null here, so the new mark stays off until the owner sets the
        // character and calls UpdateView.
        SetState(state);
        return true;
    }

    protected override void OnCleanup()
    {
        // Must run before TargetCharacter is cleared, as the id for the seen marks comes from it.
        if (ReserveCostumeSeen) MarkSeen();
        ReserveCostumeSeen = IsSelected = false;
        TargetCharacter = null;
        Receiver = null;
        image.Sprite = null;
    }

    bool MarkSeen() => SeenMarksId is { } id && WardrobeModule.TryAddSeenCostume(id, Item);

    IEnumerator LoadImageChore()
    {
        // Starts transparent for the fade-in. When no sprite is found, the image stays invisible
        // instead of showing as a white box.
        image.Color = Color.White with { a = 0 };
        var request = new CostumeThumbnailModule.ThumbnailRequest { Item = Item };
        // In a stage, no module draws these pictures; the one costume that a stage can give was drawn before.
        if (GameSystem.FindModule<CostumeThumbnailModule>() != null) yield return WaitFor.Reply(request);
        // The event's reward picture stands in when the request came back without a sprite or was
        // never sent.
        image.Sprite = request.Sprite ?? GameSystem.FindModule<TailorClassEventModule>()?.NextRewardSprite;
        if (!image.Sprite) yield break;
        yield return TweenAnimation.Play(new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.Alpha, Graphic = image, AlphaTo = 1, Duration = FADE_SECONDS, EasingFunc = Easing.CubicOut
        });
    }

    void UpdatePriceTag()
    {
        var isForSale = State == CostumeState.Unlocked;
        priceTagTr.SetActive(isForSale);
        // The countdown gets here itself through UpdateView when it ends, so cancelling without
        // this check would hit the very chore that is doing the redraw.
        timerChore.CancelIfNotOnStack();
        if (!isForSale) return;

        // Exactly one of the four backgrounds is shown. An advert price goes before amounts, and
        // gold before tickets: 300 gold with 2 tickets shows the gold background and "300" alone.
        var isAdReady = Price.Advertisement && adModule.IsAvailable(AdKind.BonusCostume);
        bgGold.SetActive(Price is { Advertisement: false, Gold: > 0 });
        bgEventTicket.SetActive(Price is { Advertisement: false, Gold: <= 0 });
        bgAdWatch.SetActive(isAdReady);
        bgAdWatchLock.SetActive(Price.Advertisement && !isAdReady);
        priceText.Value = Price.Advertisement ? "" : $"{(Price.Gold > 0 ? Price.Gold : Price.EventTicket)}";
        if (Price.Advertisement && !isAdReady) timerChore = Chore.Execute(TimerChore);
    }

    /// <summary>Counts down to the next advert. When adverts are off, there is nothing to wait for and the text stays empty.</summary>
    IEnumerator TimerChore()
    {
        timerText.Value = "";
        // Leaving without UpdateView matters here: if no time is left but the advert still isn't
        // available, the redraw would start this chore again, and so on without end.
        if (TimeLeft() <= TimeSpan.Zero) yield break;
        while (TimeLeft() is { Ticks: >= 0 } left)
        {
            TextExForLocalize.SetLocalizedTimeSpan(timerText, left);
            yield return WaitFor.Seconds(1);
        }
        UpdateView();

        TimeSpan TimeLeft() => adModule.GetNextWatchTime(AdKind.BonusCostume) - TimeModule.Now();
    }

    /// <summary>
    /// The seen test applies to both states, so a locked or hidden costume is never marked as new.
    /// </summary>
    void UpdateNewMark() => newMarkTr.SetActive(
        State is CostumeState.Unlocked or CostumeState.Collected && SeenMarksId is { } id && !WardrobeModule.HasSeenCostume(id, Item));

    void UpdateProgress()
    {
        var isLocked = State is CostumeState.Locked or CostumeState.Hidden;
        lockedTr.SetActive(isLocked);
        lockedTagTr.SetActive(isLocked);
        imageGroup.Alpha = isLocked ? LOCKED_ALPHA : 1;
        if (!isLocked) return;
        var key = Item.GetUniqueKey();
        // Locked costumes that this lookup doesn't find show the lock without a progress bar.
        progressTr.SetActive(CostumeSaleDB.Exist(key, includeNoSale: false));
        progressGauge.FillAmount = CostumeSaleHelper.GetUnlockProgress(key);
        // Read back from the gauge so that bar and text agree. Halves round to the even number:
        // 0.125 gives 12.5 and shows 12%, 0.375 gives 37.5 and shows 38%.
        progressText.Value = $"{MathF.Round(progressGauge.FillAmount * 100, MidpointRounding.ToEven)}%";
    }

    void UpdateSelected()
    {
        selectedTr.SetActive(IsSelected);
        buyTagTr.SetActive(IsSelected && State != CostumeState.Collected && !Price.Advertisement);
        // This only hides the mark. After deselecting, it can return only with the next
        // UpdateNewMark, if the costume still counts as unseen.
        if (IsSelected) newMarkTr.SetActive(false);
    }

    [Handler("./Collider")]
    void Handler(InputAssistant.PointerClicked msg)
    {
        if (Receiver == null) return;
        SoundModule.PlaySound("ItemTap");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        selectedMsg.View = this;
        selectedMsg.DispatchTo(Receiver);
    }

    [Handler]
    void Handler(WardrobeCanvasController.Selected msg)
    {
        // Each type has its own selection, so choosing pants leaves the selected jacket alone.
        if (msg.ItemType != Item.ItemType) return;
        var wasSelected = IsSelected;
        IsSelected = msg.Item == Item && msg.TargetCharacter == TargetCharacter;
        // A changed selection only redraws. The same message on a cell that was already selected
        // is the second choice, which starts buying unless the costume is owned or a purchase is
        // still running.
        if (IsSelected != wasSelected)
        {
            UpdateSelected();
            if (IsSelected && MarkSeen()) new WardrobeCanvasController.UpdateCountCall().Dispatch();
        }
        else if (IsSelected && State != CostumeState.Collected && buyChore is not { IsExecuting: true })
            buyChore = Chore.Execute(Buy([this], checkSeen: true));
    }

    /// <summary>
    /// Switches only the frame. IsSelected stays as it was, so the next UpdateView draws the frame
    /// from that again.
    /// </summary>
    [Handler]
    void Handler(ClothSelectionCanvasController.SelectionChanged msg) => selectedTr.SetActive(msg.Item == Item);

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        // Availability is shared by all cells with an advert price, so each must redraw, whichever
        // cell started the advert and whether or not it was watched to the end.
        if (msg.AdKind == AdKind.BonusCostume) UpdateView();
    }
}
