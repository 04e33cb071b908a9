namespace Varnok;

/// <summary>The season shop's row of cards.</summary>
public class ListViewSeasonShopItem : ListView<ListViewSeasonShopItemComponent, ListViewSeasonShopItemDescription>
{
    /// <summary>After the descriptions have changed.</summary>
    public void Redraw()
    {
        foreach (var card in Shown) card.SetData(Data[card.Index]);
    }
}

/// <summary>A bundle of the catalogue as the shop lists it.</summary>
public class ListViewSeasonShopItemDescription(LimitedCostumeModule.ItemInfo itemInfo)
{
    public LimitedCostumeModule.ItemInfo ItemInfo => itemInfo;
    public bool IsOnSale => !SeasonCatalogue.IsCollected(itemInfo.Items);

    /// <summary>None until the thumbnail has been drawn.</summary>
    public Sprite? Sprite { get; set; }
}
