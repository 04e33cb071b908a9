/*
 * Fills one shop cell from a ShopItemSlot and keeps its remaining time current. Setup has to run
 * first, because Row, Args and ShopItemType read the slot that it stores; it then sets the
 * backgrounds, picture, texts, icons and tags in one pass. For a special offer or a piggy bank
 * whose template has a timer text, it also starts CountDown, which rewrites that text every
 * second. CleanUp stops the countdown, and OnDestroy calls it too.
 */
using System.Collections;

namespace Varnok;

/// <summary>One cell of the coin shop. A template can leave out any part except for price and coins.</summary>
public class ShopItemComponent : UIComponent
{
    /// <summary>
    /// Places in ItemImages, counted from zero, so the order of that list matters to a piggy bank.
    /// </summary>
    const int FILLING_BANK_IMAGE = 1, FULL_BANK_IMAGE = 2;

    public Transform? FirstBg, NormalBg;
    public List<Transform> ItemImages = [];
    public Text PriceText = null!, CoinText = null!;
    public Text? ItemName, SalePercent, TimerText;
    public Transform? MostPopularTag, BestValueTag, SaleTag;

    /// <summary>The parent of the icons below. It is hidden when there are none, which frees its room.</summary>
    public Transform? Contents;

    // A product with boosters shows the first four of these icons, any other product the last three.
    public Transform? RocketAndButterFly, Bomb, Cube, Eraser, Scissors, Hammer, Eraser2;
    public Text? RocketAndButterFlyCount, BombCount, CubeCount, EraserCount, ScissorsCount, HammerCount, Eraser2Count;

    ShopItemSlot slot = null!;
    Chore? timerChore;

    public PayItemRow Row => slot.Row;
    public BillingModule.PayItemArgs Args => slot.PayItemArgs;
    public ShopItemType ShopItemType => slot.ShopItemType;

    public void Setup(ShopItemSlot shown)
    {
        slot = shown;
        FirstBg.SetActive(slot.SpecialBg);
        NormalBg.SetActive(!slot.SpecialBg);
        // A piggy bank never shows more than its limit: with an ArgMax of 5000 and 5200 coins
        // saved, the cell shows 5000, which ShowPicture takes for full.
        var coins = ShopItemType == ShopItemType.PiggyBank ? Math.Min(PiggyBankModule.CurrentCoin, Row.ArgMax) : Row.TotalCoin;
        ShowPicture(coins);
        // Without a localized price from the store, the row's own price appears behind a dollar
        // sign, so 4 becomes $4.
        Write(PriceText, slot.Product?.LocalizedPrice ?? $"${Row.Price}");
        Write(CoinText, $"{coins}");
        ShowContents();
        ShowName();
        MostPopularTag.SetActive(Args.ShopTag == "mostPopular");
        BestValueTag.SetActive(Args.ShopTag == "bestValue");
        SaleTag.SetActive(Args.ShopTag == "sale");
        Write(SalePercent, Args.Discount != 0 ? $"{Args.Discount}%" : "");
        if (ShopItemType != ShopItemType.Normal && TimerText) timerChore = Chore.Execute(CountDown);
    }

    public void CleanUp() => timerChore.SafeCancel();

    protected override void OnDestroy() => CleanUp();

    static void Write(Text? text, string value)
    {
        if (text) TextExForLocalize.SetText(text, value);
    }

    static void ShowAmount(Transform? icon, Text? count, int amount)
    {
        icon.SetActive(amount != 0);
        Write(count, $"x{amount}");
    }

    void ShowPicture(int coins)
    {
        var picture = ShopItemType switch
        {
            ShopItemType.Normal => Args.ShopImage,
            ShopItemType.PiggyBank => coins < Row.ArgMax ? FILLING_BANK_IMAGE : FULL_BANK_IMAGE,
            _ => 0,
        };
        // A picture number that matches no place in the list hides all the images.
        foreach (var (index, image) in ItemImages.Index()) image.SetActive(index == picture);
    }

    void ShowContents()
    {
        // Decides which of the two eraser icons is used. With 2 bombs and 3 erasers, Eraser shows
        // x3 and Eraser2 is hidden; with 3 erasers and no boosters, it is the other way round.
        var hasBoosters = Row.RocketAndButterfly != 0 || Row.Bomb != 0 || Row.Cube != 0;
        ShowAmount(RocketAndButterFly, RocketAndButterFlyCount, Row.RocketAndButterfly);
        ShowAmount(Bomb, BombCount, Row.Bomb);
        ShowAmount(Cube, CubeCount, Row.Cube);
        ShowAmount(Eraser, EraserCount, hasBoosters ? Row.Eraser : 0);
        ShowAmount(Scissors, ScissorsCount, hasBoosters ? 0 : Row.Scissors);
        ShowAmount(Hammer, HammerCount, hasBoosters ? 0 : Row.Hammer);
        ShowAmount(Eraser2, Eraser2Count, hasBoosters ? 0 : Row.Eraser);
        Contents.SetActive(Row.GoodsBesideCoins().Any(good => good.Count != 0));
    }

    void ShowName()
    {
        var textId = Args.Title;
        // An offer goes by its package name, or by a general title when that is null or empty;
        // Args.Title counts only for the other types.
        if (ShopItemType == ShopItemType.SpecialOffer)
            textId = slot.SpecialOfferArgs?.PackageName is { Length: > 0 } name ? name : "dialog_specialOffer";
        Write(ItemName, textId.Length > 0 ? I18N.GetText(textId) : "");
    }

    IEnumerator CountDown()
    {
        while (true)
        {
            var left = ShopItemType == ShopItemType.PiggyBank
                ? GameSystem.FindModule<PiggyBankModule>()?.GetRemainTimeText()
                : GameSystem.FindModule<SpecialOfferModule>()?.GetSpecialOfferRemainTimeText();
            Write(TimerText, left ?? "");
            // A missing module and an empty text both end the countdown, after the line above has
            // cleared the timer.
            if (string.IsNullOrEmpty(left)) yield break;
            yield return WaitFor.GameSeconds(1);
        }
    }
}
