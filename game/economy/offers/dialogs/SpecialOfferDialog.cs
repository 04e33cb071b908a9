/*
 * Presents one product in one of two layouts, "Package" with boosters or "Discount" with coins
 * alone. OnSetup reads the offer's arguments and pay item, and ShowBoosters fills the booster grid
 * and decides the layout by its result. The base counts down with GetRemainTimeText and calls
 * OnTimeOver once that text is empty. The buy button confirms with the product id through Choose.
 */
namespace Varnok;

/// <summary>Sells the special offer: coins, alone or with boosters. An open dialog goes on selling when the time runs out.</summary>
public class SpecialOfferDialog : OfferDialog
{
    [Injection] readonly SpecialOfferModule specialOfferModule = null!;

    public required SpecialOfferRow Offer { get; init; }

    public override string TemplateName => "UI/SpecialOfferDialog";

    public static SpecialOfferDialog Show(SpecialOfferRow offer, DialogOptions options) =>
        Show(new SpecialOfferDialog { Offer = offer, PopupOpenSound = "PopUpShow02" }, options);

    protected override string GetRemainTimeText() => specialOfferModule.GetSpecialOfferRemainTimeText();

    /// <summary>
    /// Doesn't call the base, which would hide the timer; the timer stays visible at zero.
    /// </summary>
    protected override void OnTimeOver() => SetText(TimerPath, "00:00");

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var args = specialOfferModule.FindSpecialOfferArgsById(Offer.Id)!;
        var row = billingModule.FindPayItemById(Offer.ProductId1)!;
        // The two titles exclude each other, so both are set from the same comparison.
        Tr.FindChildByPath("TitleFrame/Title").SetActive(args.Type != SpecialOfferModule.BLACK_FRIDAY);
        Tr.FindChildByPath("TitleFrame/BlackFriday").SetActive(args.Type == SpecialOfferModule.BLACK_FRIDAY);
        SetText("BuyText", billingModule.GetPriceText(row));

        // This must run before the layout is chosen, because its result picks the node under which
        // the coins, percentage and name are written.
        var isPackage = ShowBoosters(row);
        Tr.SetChildActiveByName("Package", isPackage);
        Tr.SetChildActiveByName("Discount", !isPackage);
        var layout = isPackage ? "Package" : "Discount";
        SetText(layout + "/Coin/Value", $"{row.TotalCoin}");
        SetText(layout + "/Percent", $"{billingModule.FindPayItemArgsById(row.ProductId)!.Discount}%");
        Tr.FindChildByPath(layout + "/Name").SetActive(args.PackageName.Length > 0);
        // The name is a text id, looked up only when there is one; otherwise its node is hidden
        // above.
        if (args.PackageName.Length > 0) SetTextId(layout + "/Name/Text", args.PackageName);
        return true;
    }

    /// <summary>Shows the boosters that a product contains. Returns false when there are none.</summary>
    bool ShowBoosters(PayItemRow row)
    {
        (string Name, int Count)[] boosters =
        [
            ("Booster_RNB", row.RocketAndButterfly), ("Booster_Bomb", row.Bomb), ("Booster_Cube", row.Cube),
            ("Booster_Eraser", row.Eraser), ("Booster_Scissors", row.Scissors), ("Booster_Hammer", row.Hammer),
        ];
        foreach (var (name, count) in boosters)
        {
            // Kinds with a count of 0 are hidden, so the grid holds just what the product
            // contains.
            Tr.SetChildActiveByName(name, count != 0);
            SetText(name + "/Num", $"x{count}");
        }
        // Counts kinds, not pieces: three bombs and one cube make 2 kinds and 2 columns. No kinds
        // still give 1 column, and five or six kinds wrap after 3.
        var kinds = boosters.Count(booster => booster.Count != 0);
        // Four kinds are arranged as a square.
        Tr.FindChildByName<GridLayout>("Boosters")!.Columns = kinds == 4 ? 2 : Math.Clamp(kinds, 1, 3);
        return kinds > 0;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => Choose(Offer.ProductId1);
}
