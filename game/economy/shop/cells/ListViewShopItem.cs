namespace Varnok;

/// <summary>One line of the coin shop, with one or two cells.</summary>
/// <param name="DoEnterTween">Whether the cells drop in whenever the line comes into view.</param>
public sealed record ListViewShopItemDescription(List<ShopItemSlot> ShopItems, bool DoEnterTween = false);

/// <summary>The coin shop's long list.</summary>
public class ListViewShopItem : ListView<ListViewShopItemComponent, ListViewShopItemDescription>;
