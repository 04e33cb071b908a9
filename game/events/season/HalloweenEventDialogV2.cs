/*
 * Lists the bundles, sells them and leads each purchase on to the gauge and its gifts. OnSetup
 * fills the list and starts two chores, one that refreshes the view every second and one that
 * fetches the pictures. Whatever must not overlap runs through Begin as the single errand: the
 * welcome, a purchase or the explanation of the coins. While it runs, LockButtons holds back
 * clicks and closing. Buy hands the payment to LimitedCostumeModule, then moves the gauge and pays
 * the boxes reached.
 */
using System.Collections;

namespace Varnok;

/// <summary>The season shop. Sells the <see cref="SeasonCatalogue"/> for season coins, and has gift boxes for collectors.</summary>
public partial class HalloweenEventDialogV2 : Dialog
{
    [Injection] readonly LimitedCostumeMenu limitedCostumeMenu = null!;
    [Injection] readonly LimitedCostumeModule limitedCostumeModule = null!;
    [Managed] Chore? upateChore, stockChore, errand;

    ListViewSeasonShopItem listViewSeasonShopItem = null!;

    public override string TemplateName => "UI/HalloweenEventDialog_V2";

    /// <summary>True while something is being bought, paid or explained. The shop then ignores clicks and can't be closed.</summary>
    bool LockButtons => errand is { IsExecuting: true };

    public static HalloweenEventDialogV2 Show(DialogOptions options)
    {
        var dialog = new HalloweenEventDialogV2 { Options = options, PopupOpenSound = "PopUpShow02" };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        listViewSeasonShopItem = Tr.FindChildByPath<ListViewSeasonShopItem>("Frame_ver2/PopupBg/Mask/ShopItems")!;
        listViewSeasonShopItem.Init();
        listViewSeasonShopItem.Clear();
        foreach (var bundle in SeasonCatalogue.EVENT_ITEMS.Values) listViewSeasonShopItem.Data.Add(new(bundle));
        SetUpGauge();
        // Both chores work on the list, so it has to be found and filled before they start.
        upateChore = Chore.Execute(UpdateChore);
        stockChore = Chore.Execute(FetchThumbnails);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        Tr.SetActive(true);
        listViewSeasonShopItem.ScrollTo(0);
        yield return base.InAnimation();
        // Runs as an errand and not as part of the animation, so that the shop is locked while it
        // explains or pays.
        Begin(Welcome());
    }

    /// <summary>Ends the tutorial's step too, in case the player leaves before the explanation has appeared.</summary>
    protected override IEnumerator OutAnimation()
    {
        FinishLesson();
        return base.OutAnimation();
    }

    protected override void OnBackgroundTouched()
    {
        if (!LockButtons) base.OnBackgroundTouched();
    }

    protected override void OnBackKey()
    {
        if (!LockButtons) base.OnBackKey();
    }

    static void FinishLesson() => new TownTutorial.FinishCall { Kind = TownTutorial.Kind.SeasonShopHelpPopup }.Dispatch();

    /// <summary>
    /// The clicked button lies inside a card, and the card keeps the bundle that SetData last gave
    /// it.
    /// </summary>
    static LimitedCostumeModule.ItemInfo BundleAt(InputAssistant.Clicked click) =>
        click.SceneNode.GetComponentInParent<ListViewSeasonShopItemComponent>()!.ItemInfo;

    /// <summary>
    /// Drops the routine if another is still running. Iterators do nothing until they are run, so a
    /// dropped one leaves no trace.
    /// </summary>
    void Begin(IEnumerator routine)
    {
        if (!LockButtons) errand = Chore.Execute(routine);
    }

    /// <summary>
    /// Tells a click handler whether it may go on, and plays the click sound only if it may.
    /// </summary>
    bool AcceptClick()
    {
        if (!LockButtons) SoundModule.PlaySound("ButtonClick");
        return !LockButtons;
    }

    IEnumerator UpdateChore()
    {
        while (true)
        {
            RefreshView();
            yield return WaitFor.GameSeconds(1);
        }
    }

    /// <summary>
    /// Runs every second and also right after a successful purchase, so that the coins and the sold
    /// card are up to date before the costumes are shown.
    /// </summary>
    void RefreshView()
    {
        SetText("Frame_ver2/Timer/Time", limitedCostumeMenu.IsOnSale() ? I18N.GetLocalizedTimeSpan(limitedCostumeMenu.GetRemainTimeSpan()) : "0");
        SetText("Frame_ver2/PopupBg/SpecialCoin/Coin", $"{SyncResources.SeasonCoin}");
        listViewSeasonShopItem.Redraw();
    }

    IEnumerator FetchThumbnails()
    {
        // Loops over a copy, because the list could change during the waits. The pictures come one
        // after another, and each redraw shows the latest without waiting for the rest.
        foreach (var entry in listViewSeasonShopItem.Data.ToArray())
        {
            var request = new CostumeThumbnailModule.ThumbnailRequest { Item = entry.ItemInfo.Items[0] };
            yield return WaitFor.Reply(request);
            entry.Sprite = request.Sprite;
            listViewSeasonShopItem.Redraw();
        }
    }

    /// <summary>Shows the explanation if the tutorial leads here, and pays boxes that were earned while the shop was closed.</summary>
    IEnumerator Welcome()
    {
        if (TownTutorial.GetCurrentKind() == TownTutorial.Kind.SeasonShopHelpPopup)
        {
            yield return WaitFor.Seconds(0.5f);
            yield return ShowTipDialog();
            FinishLesson();
        }
        // Comes after the explanation, so that the reward dialogs don't cover it.
        yield return CheckReward();
    }

    /// <summary>
    /// Ends only when the dialog has closed, which keeps the shop locked until then if it runs as
    /// an errand.
    /// </summary>
    IEnumerator ShowTipDialog()
    {
        yield return TownCanvasController.Block();
        yield return ImageTemplateDialog.Show("UI/SeasonDescDialog", EventNotices.INFO_OPTIONS).WaitForClose();
    }

    IEnumerator Buy(LimitedCostumeModule.ItemInfo bundle)
    {
        yield return limitedCostumeModule.TryBuyItemWithSeasonCoin(bundle, RefreshView);
        // Also runs after a purchase that failed; the share is then unchanged and the bar stays
        // still.
        yield return UpdateProgressChore();
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) Begin(Buy(BundleAt(msg)));
    }

    [Handler("./Btn_Detail")]
    void Handler_BtnDetail(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) return;
        // The whole bundle is shown on one character, the one to whom its first costume belongs.
        var costumes = BundleAt(msg).Items;
        var wearer = new UICharacterInfo { CharacterId = costumes[0].CharacterId!, Direction = UICharacterDirection.Left, Costumes = costumes };
        CostumeViewDialog.Show(descTextKey: "", [wearer], EventNotices.INFO_OPTIONS);
    }

    /// <summary>
    /// Needs no AcceptClick, as Begin itself ignores the click while an errand is running.
    /// </summary>
    [Handler("./SpecialCoin")]
    void Handler_SpecialCoin(InputAssistant.Clicked msg) => Begin(ShowTipDialog());

    [Handler("./CloseButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) Cancel(DialogCancelType.Cancel);
    }
}
