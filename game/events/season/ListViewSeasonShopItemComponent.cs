namespace Varnok;

/// <summary>A card in the season shop. Shows a costume with its price, or that the player owns it.</summary>
public class ListViewSeasonShopItemComponent : ListItem<ListViewSeasonShopItemDescription>
{
    public Text Price = null!;
    public Button BuyButton = null!;
    public Transform SoldOut = null!;
    public Image Thumbnail = null!;

    public LimitedCostumeModule.ItemInfo ItemInfo { get; private set; }

    public override void SetData(ListViewSeasonShopItemDescription data)
    {
        ItemInfo = data.ItemInfo;
        Price.Value = $"{ItemInfo.Price}";
        Thumbnail.Sprite = data.Sprite;
        Thumbnail.SetActive(data.Sprite != null);
        BuyButton.SetActive(data.IsOnSale);
        SoldOut.SetActive(!data.IsOnSale);
    }
}
