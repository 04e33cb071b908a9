/*
 * Shows the costumes on offer with their total price and reports the player's answer as a confirm
 * or a cancel; no coins, tickets or ownership change here. Show builds the dialog and hands it to
 * DialogModule, OnSetup fills in the text, the amounts and one cell per costume, and the caller
 * waits for the close and reads the answer.
 */
namespace Varnok;

/// <summary>Asks the player whether to buy costumes at a price. The caller does the buying.</summary>
public class CostumeBuyDialog : Dialog
{
    [Managed] readonly List<CostumeItemView> itemViews = [];

    public List<CostumeItem> CostumeItems { get; init; } = [];
    public CostumeSalePrice TotalPrice { get; init; }
    public override string TemplateName => "UI/CostumeBuyDialog";

    public static CostumeBuyDialog Show(CostumeItem costumeItem, CostumeSalePrice totalPrice, DialogOptions options) =>
        Show([costumeItem], totalPrice, options);

    public static CostumeBuyDialog Show(List<CostumeItem> costumeItems, CostumeSalePrice totalPrice, DialogOptions options)
    {
        var dialog = new CostumeBuyDialog { CostumeItems = costumeItems, TotalPrice = totalPrice, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetDescText();
        SetPurchaseButton();
        var contentTr = Tr.FindChildByPath("Scroll View/Content")!;
        // The cells take the default state Collected, which hides price tags and locks. They get
        // no Receiver, so clicking them does nothing.
        foreach (var item in CostumeItems) itemViews.Add(CostumeItemView.Spawn(contentTr, item));
        return true;
    }

    void SetDescText()
    {
        var (coins, tickets, isOne) = (TotalPrice.Gold, TotalPrice.EventTicket, CostumeItems.Count == 1);
        // Gold is tested first: 0 coins and 0 tickets give the ticket text. 500 coins with 0
        // tickets give the coin text, and 500 with 3 the combined one, whatever the number of
        // costumes.
        TextExForLocalize.SetText(Tr.FindChildByName<Text>("DescText")!, (coins, tickets) switch
        {
            ( < 1, _) => I18N.GetFormatText(isOne ? "desc_buyCostumeOneTicket" : "desc_buyCostumesTicket", tickets),
            (_, < 1) => I18N.GetFormatText(isOne ? "desc_buyCostumeOne" : "desc_buyCostumes", coins),
            _ => I18N.GetFormatText("desc_buyCostumesCoinTicket", coins, tickets)
        });
    }

    void SetPurchaseButton()
    {
        SetAmount("GoldIcon", "GoldValueText", TotalPrice.Gold, isShown: TotalPrice.Gold > 0);
        // Tickets also show when there is no gold, so a total of zero still displays one amount.
        SetAmount("EventTicketIcon", "EventTicketValueText", TotalPrice.EventTicket, isShown: TotalPrice.Gold < 1 || TotalPrice.EventTicket > 0);
    }

    void SetAmount(string iconName, string textName, int amount, bool isShown)
    {
        Tr.SetChildActiveByName(iconName, isShown);
        Tr.SetChildActiveByName(textName, isShown);
        Tr.FindChildByName<Text>(textName)!.Value = $"{amount}";
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
