/*
 * Fills the template with the price, coins and booster minutes of the offer's first product, and
 * with up to five costume sets from the offer's arguments. Show creates the dialog; OnSetup first
 * lets the base load Args, then writes the texts and calls ShowGood for each number. One number
 * links a good's node, its costumes and its picture. The buy button confirms with the product id
 * through Choose, while a detail button opens a costume view on top.
 */
using System.Collections;

namespace Varnok;

/// <summary>Sells coins and boosters with one of five beach pieces, which the server draws.</summary>
public class BeachContestOfferDialog : LimitedOfferDialogBase
{
    const int GOODS = 5;

    public override string TemplateName => "UI/BeachcontestOfferDialog";

    public static BeachContestOfferDialog Show(SpecialOfferRow offer, DialogOptions options) =>
        Show(new BeachContestOfferDialog { Offer = offer, PopupOpenSound = "PopUpShow02" }, options);

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var row = billingModule.FindPayItemById(Offer.ProductId1)!;
        SetText("OkButton1/Text", billingModule.GetPriceText(row));
        SetText("RemainingPurchase/Number/Time", $"{Args.RemainCount}");
        SetText("RewardItem1/Coin/Num", $"x {row.TotalCoin}");
        SetText("RewardItem2/Booster_Infinite1/Num", Minutes(row.InfiniteBoosterRnB));
        SetText("RewardItem3/Booster_Infinite2/Num", Minutes(row.InfiniteBoosterBomb));
        SetText("RewardItem4/Booster_Infinite3/Num", Minutes(row.InfiniteBoosterCube));
        for (var number = 1; number <= GOODS; number++) ShowGood(number);
        return true;
    }

    static string Minutes(int count) => I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(count));

    /// <summary>
    /// Numbers start at 1 but the list at 0, so number 3 reads index 2. A missing list, or a number
    /// outside it such as 0, gives an empty list instead of an exception.
    /// </summary>
    List<CostumeItem> CostumesOf(int number) => Args.RandomCostumes?.ElementAtOrDefault(number - 1) ?? [];

    void ShowGood(int number)
    {
        var good = Tr.FindChildByExactPath($"Goods/{number}")!;
        var costumes = CostumesOf(number);
        good.SetActive(costumes.Count > 0);
        // The first costume of the set alone decides whether it counts as collected; an empty set
        // never does.
        good.SetChildActiveByName("SoldOut", costumes is [var first, ..] && WardrobeModule.CollectCostumes.Contains(first));
        // The index is compared as text with the names of the picture nodes, so renaming those
        // nodes in the template would hide the pictures.
        var shown = $"{Args.RandomCostumeIndexes?.ElementAtOrDefault(number - 1)}";
        var pictures = good.FindChildByName("ItemImage")!;
        for (var i = 0; i < pictures.ChildCount; i++) pictures.GetChild(i).SetActive(pictures.GetChild(i).Node.Name == shown);
    }

    [Handler("./OkButton1")] void Handler_OkButton(InputAssistant.Clicked msg) => Choose(Offer.ProductId1);

    [Handler("./Btn_Detail")]
    IEnumerator Handler_DetailButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // NumberOf reads the name of the button's parent, so the button must stay a direct child
        // of its numbered good.
        var costumes = CostumesOf(NumberOf(msg));
        var wearer = new UICharacterInfo { CharacterId = costumes[0].CharacterId!, Costumes = costumes };
        yield return CostumeViewDialog.Show(descTextKey: "", [wearer], CHILD_OPTIONS).WaitForOpen();
    }
}
