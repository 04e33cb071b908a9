namespace Varnok;

/// <summary>The base of dialogs for limited offers. It closes when the offer ends, and shows each product on a card.</summary>
public abstract class LimitedOfferDialogBase : OfferDialog
{
    /// <summary>The kinds of goods for which a card has a line.</summary>
    static readonly ServerItemType[] lines = [ServerItemType.Coin, ServerItemType.InfiniteHeart, ServerItemType.EventTicket];

    [Injection] protected readonly SpecialOfferModule specialOfferModule = null!;
    [Managed] readonly List<Chore> thumbnailChores = [];

    public required SpecialOfferRow Offer { get; init; }

    protected SpecialOfferModule.SpecialOfferArgs Args { get; private set; } = null!;
    protected override string TimerPath => "Timer/Time";
    protected override bool HasCharacters => false;

    protected override string GetRemainTimeText() => specialOfferModule.GetLimitedOfferRemainTimeText();

    /// <summary>Hides the timer and ends the offer, because not every offer has a button in the town that would end it.</summary>
    protected override void OnTimeOver()
    {
        base.OnTimeOver();
        if (!IsConfirmed && specialOfferModule.GetCurrentLimitedOfferId() == Offer.Id) new SpecialOfferModule.LimitedOfferExpired().Dispatch();
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        Args = specialOfferModule.FindSpecialOfferArgsById(Offer.Id)!;
        return base.OnSetup(parentTr);
    }

    /// <summary>Fills the card with this number, or hides it if the product is unknown. Leaves out parts that the template lacks.</summary>
    protected void ShowProduct(int slot, string? pid, bool isBought)
    {
        var row = billingModule.FindPayItemById(pid);
        var button = Tr.FindChildByName($"OkButton{slot}");
        Tr.FindChildByName($"{slot}").SetActive(row != null);
        button.SetActive(row != null);
        if (row == null || button == null) return;
        SetText($"OkButton{slot}/Text", billingModule.GetPriceText(row));
        ShowGoods(slot, [(ServerItemType.Coin, row.TotalCoin), .. row.GoodsBesideCoins()]);
        ShowCostumes(slot, row);
        ShowBought(slot, isBought);
        if (Tr.FindChildByPath<Text>($"{slot}/Tag_Sale/Sticker/Percent") is not { } percent) return;
        var discount = billingModule.FindPayItemArgsById(pid)!.Discount;
        Tr.FindChildByPath($"{slot}/Tag_Sale").SetActive(discount != 0);
        TextExForLocalize.SetText(percent, $"{discount}%");
    }

    protected void ShowGoods(int slot, List<(ServerItemType Type, int Count)> goods)
    {
        foreach (var type in lines)
        {
            if (Tr.FindChildByPath($"{slot}/Goods/{type}") is not { } line) continue;
            var count = goods.Find(good => good.Type == type).Count;
            line.SetActive(count != 0);
            TextExForLocalize.SetText(line.FindChildByName<Text>("Value")!, ItemAmount.Of(type, count));
        }
    }

    /// <summary>Shows whether a product was bought: by a stamp in place of the button, or by a grey button if there is no stamp.</summary>
    protected void ShowBought(int slot, bool isBought)
    {
        var button = Tr.FindChildByName($"OkButton{slot}")!;
        var stamp = Tr.FindChildByName($"Purchased{slot}");
        SetBuyable(button, !isBought);
        button.SetActive(!isBought || stamp == null);
        stamp.SetActive(isBought);
    }

    /// <summary>Returns the number that the parent of the clicked button has as its name.</summary>
    protected static int NumberOf(InputAssistant.Clicked msg) => StringConv.ToInt(msg.SceneNode.Transform.Parent!.Node.Name, 0);

    void ShowCostumes(int slot, PayItemRow row)
    {
        if (Tr.FindChildByPath($"{slot}/Costumes") is not { } places) return;
        var costumes = SpecialOfferModule.ReadCostumes(row.CostumeKeys(), $"The product {row.ProductId}");
        for (var i = 0; i < places.ChildCount; i++)
        {
            var image = places.GetChild(i).GetComponent<Image>()!;
            if (i >= costumes.Count) image.SetActive(false);
            else thumbnailChores.Add(Chore.Execute(CostumeThumbnailModule.ShowOn(image, costumes[i])));
        }
    }

    [Handler] void Handler(SpecialOfferModule.LimitedOfferEnd msg) => Cancel(DialogCancelType.Cancel);
}
