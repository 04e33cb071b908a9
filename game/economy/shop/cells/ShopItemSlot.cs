namespace Varnok;

public enum ShopItemType { Normal, SpecialOffer, PiggyBank }

/// <summary>What one cell of the coin shop shows.</summary>
/// <param name="Product">What the store says about the product; null when it doesn't know it.</param>
public sealed record ShopItemSlot(PayItemRow Row, BillingModule.PayItemArgs PayItemArgs, LuskProductInfo? Product)
{
    public bool SpecialBg { get; init; }
    public ShopItemType ShopItemType { get; init; }
    public SpecialOfferModule.SpecialOfferArgs? SpecialOfferArgs { get; init; }

    public string TemplateName => ShopItemType switch
    {
        ShopItemType.SpecialOffer => "Town/CoinShopSpecialOffer",
        ShopItemType.PiggyBank => "Town/CoinShopPiggyBank",
        _ => Row.IsPackage() ? "Town/CoinShopPackage" : "Town/CoinShopItem",
    };
}
