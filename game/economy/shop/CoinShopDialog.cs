/*
 * Runs the coin shop from setup to the player's answer and leaves the payment to the sequence that
 * waits for it. OnSetup finds the template's nodes, fills the short list with pooled lines and
 * only then starts the tutorial, whose arrow needs those nodes. The extend button runs Extend
 * once, which moves the short lines out before it fills the long list. A click on a product writes
 * Params before confirming, because the sequence reads them once the dialog is confirmed.
 * OnCleanup hands the pooled lines back.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Sells coins and packages: first in a short list, on request in the long one. The player's choice confirms the dialog, and its parameters
/// "pid" and "type" name the product. <see cref="DialogSequence.PurchaseCoin"/> does the buying.
/// </summary>
public partial class CoinShopDialog : Dialog
{
    const float LEAVE_DELAY = 0.04f;

    [Injection] readonly BillingModule billingModule = null!;
    [Injection] readonly SpecialOfferModule specialOfferModule = null!;
    [Injection(CanBeNull = true)] readonly PiggyBankModule? piggyBankModule = null;
    [Managed] Chore? leaveChore;

    /// <summary>
    /// Holds the lines that SetupDialog spawned, from left to right. The index sets a line's delay
    /// in Extend, and OnCleanup needs the list to despawn them.
    /// </summary>
    readonly List<ListViewShopItemComponent> firstItemList = [];
    Transform firstItemParent = null!, extendButton = null!;
    ListViewShopItem listViewShopItem = null!;
    bool isExtended;

    public override string TemplateName => "Town/CoinShopDialog";

    /// <summary>
    /// Evaluated anew on each use, so the long list shows the pay items as they are when it opens.
    /// Without pay items it is empty.
    /// </summary>
    IEnumerable<ShopItemSlot> Slots => (billingModule.PayItems ?? []).Select(SlotOf);

    public static CoinShopDialog Show(DialogOptions options)
    {
        var dialog = new CoinShopDialog { Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        firstItemParent = Tr.FindChildByName("Products")!;
        extendButton = Tr.FindChildByName("ExtendButton")!;
        listViewShopItem = Tr.FindChildByName<ListViewShopItem>("ProductList")!;
        Tr.SetChildActiveByName("NoticeKRButton", AppKey.SHOP_NOTICE_PAGE.Length > 0);
        Tr.SetChildActiveByName("PlayMoney", AppKey.SHOP_NOTICE_PAGE.Length == 0);

        isExtended = false;
        extendButton.SetActive(true);
        ShowList(isLong: false);
        SetUpAdButton();
        SetupDialog();
        PlayTutorial();
        return true;
    }

    protected override void OnCleanup()
    {
        foreach (var line in firstItemList)
        {
            line.Clear();
            TemplatePool.Despawn(line);
        }
        firstItemList.Clear();
        // The field is still null if the base setup returned false, because the lookup comes after
        // that.
        if (listViewShopItem) listViewShopItem.Clear();
        base.OnCleanup();
    }

    ShopItemSlot SlotOf(PayItemRow row) =>
        new(row, billingModule.FindPayItemArgsById(row.ProductId)!, billingModule.FindProductById(row.ProductId));

    /// <summary>
    /// Gives null unless an offer is on sale and its first product has a pay item. The slot type
    /// set here travels through Params to the purchase sequence, which then reports the offer as
    /// sold.
    /// </summary>
    ShopItemSlot? FindOfferSlot() =>
        specialOfferModule.IsSpecialOfferOnSale && billingModule.FindPayItemById(specialOfferModule.GetSpecialOfferItem()?.ProductId1) is { } row
            ? SlotOf(row) with { ShopItemType = ShopItemType.SpecialOffer, SpecialOfferArgs = specialOfferModule.GetCurrentSpecialOfferArgs() }
            : null;

    /// <summary>
    /// The bank is only offered from ArgMin coins upwards: with an ArgMin of 100, 99 coins give
    /// null and 100 give a slot.
    /// </summary>
    ShopItemSlot? FindPiggyBankSlot() =>
        piggyBankModule?.GetItem() is { } row && !piggyBankModule.IsExpired() && PiggyBankModule.CurrentCoin >= row.ArgMin
            ? SlotOf(row) with { ShopItemType = ShopItemType.PiggyBank }
            : null;

    void ShowList(bool isLong)
    {
        firstItemParent.SetActive(!isLong);
        listViewShopItem.SetActive(isLong);
        Tr.SetChildActiveByPath("PlayMoney/BesideButton", !isLong);
        Tr.SetChildActiveByPath("PlayMoney/BelowList", isLong);
    }

    void SetupDialog()
    {
        var lines = ShopLines.Collapsed(Slots, FindOfferSlot(), FindPiggyBankSlot());
        foreach (var (index, slots) in lines.Index())
        {
            var line = TemplatePool.Spawn("Town/CoinShopItemParent", firstItemParent)!.GetComponent<ListViewShopItemComponent>()!;
            // Centres the row on its parent. Three lines of width w stand at -w, 0 and w, two at
            // -w/2 and w/2.
            line.RectTr.AnchoredPosition = new((index - (lines.Count - 1) / 2f) * line.RectTr.Rect.width, 0);
            line.Node.SetActive(true);
            line.SetData(new(slots));
            firstItemList.Add(line);
        }
    }

    /// <summary>Lets the short list fly up and away, one line after the other, and then the long one drop in.</summary>
    IEnumerator Extend()
    {
        var seconds = ListViewShopItemComponent.TWEEN_SECONDS;
        // Leaves room for the delay of the last line. Three lines take 0.45 + 3 * 0.04 = 0.57
        // seconds, and the last one starts at 0.08 and is gone at 0.53.
        var whole = seconds + firstItemList.Count * LEAVE_DELAY;
        yield return TweenAnimation.Over(whole, rate =>
        {
            foreach (var (i, line) in firstItemList.Index())
            {
                // Turns the common rate into this line's own progress. The clamp holds a line at 0
                // until its delay is over and at 1 once it has left.
                var gone = Easing.SineIn(Math.Clamp((rate * whole - i * LEAVE_DELAY) / seconds, 0, 1));
                line.RectTr.AnchoredPosition = line.RectTr.AnchoredPosition with { Y = gone * ListViewShopItemComponent.TWEEN_HEIGHT };
                line.CanvasGroup.Alpha = 1 - gone;
            }
        });
        ShowList(isLong: true);
        foreach (var slots in ShopLines.Extended(Slots)) listViewShopItem.Data.Add(new(slots, DoEnterTween: true));
        listViewShopItem.ScrollTo(0);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        // The first answer stands, so further clicks while the payment runs change nothing. The
        // product is found by walking up from the clicked button to its cell.
        if (IsConfirmed || IsCanceled || msg.SceneNode.Transform.FindUpward<ShopItemComponent>() is not { } cell) return;
        Params["pid"] = cell.Row.ProductId!;
        Params["type"] = cell.ShopItemType.ToString();
        ConfirmByButton(DialogConfirmType.Ok);
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    [Handler("./ExtendButton")]
    void Handler_ExtendButton(InputAssistant.Clicked msg)
    {
        if (isExtended) return;
        isExtended = true;
        SoundModule.PlaySound("ButtonClick");
        // Comes before the button is hidden, because the tutorial's arrow points at it. Outside
        // the tutorial the call does nothing.
        FinishTutorial();
        extendButton.SetActive(false);
        adWatchButton.SetActive(false);
        leaveChore = Chore.Execute(Extend);
    }

    [Handler("./NoticeKRButton")]
    void Handler_NoticeButton(InputAssistant.Clicked msg) => Application.OpenAddress(AppKey.SHOP_NOTICE_PAGE);
}
