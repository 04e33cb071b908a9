namespace Varnok;

/// <summary>The list of costumes in the season shop.</summary>
public class ListViewSeasonShopItem : ListView<ListViewSeasonShopItemComponent, ListViewSeasonShopItemDescription>
{
    /// <summary>Updates the visible cards after their data has changed.</summary>
    public void Redraw()
    {
        foreach (var card in Shown) card.SetData(Data[card.Index]);
    }
}

/// <summary>A bundle of costumes as the season shop lists it.</summary>
public class ListViewSeasonShopItemDescription(LimitedCostumeModule.ItemInfo itemInfo)
{
    public LimitedCostumeModule.ItemInfo ItemInfo => itemInfo;
    public bool IsOnSale => !SeasonCatalogue.IsCollected(itemInfo.Items);

    /// <summary>The picture of the costume; null until it has been drawn.</summary>
    public Sprite? Sprite { get; set; }
}
