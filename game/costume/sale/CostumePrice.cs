namespace Varnok;

/// <summary>The price of a costume: by its chapter when the story offers it, otherwise from the table of costumes on sale.</summary>
public static class CostumePrice
{
    // The last row also applies to all later chapters.
    static readonly PriceData[] priceDataList = [new(1, 3, 5, 3), new(2, 3, 5, 3), new(3, 5, 10, 5), new(4, 5, 10, 5), new(5, 10, 50, 10)];

    /// <summary>Prices in event tickets, from a chapter on.</summary>
    readonly record struct PriceData(int Chapter, int Cosmetic, int Jacket, int Pants);

    /// <summary>Returns the price; for a costume that can't be bought, more than anybody owns.</summary>
    public static CostumeSalePrice GetPrice(CostumeItem item)
    {
        if (CostumeTimeline.ItemMap.TryGetValue(item, out var entry)) return GetStoryPrice(item.ItemType, GameDB.QuestTable.Find(entry.QuestId)?.ChapterNum ?? 1);
        var key = item.GetUniqueKey();
        if (!CostumeSaleDB.Exist(key, false)) return CostumeSalePrice.MaxValue();
        var price = CostumeSaleHelper.GetPrice(key);
        if (price.IsValid()) return price;
        EngineConsole.Warning("CostumePrice.GetPrice, 유효하지 않은 가격 데이터입니다, key=" + key);
        return CostumeSalePrice.MaxValue();
    }

    static CostumeSalePrice GetStoryPrice(CostumeItemType type, int chapter)
    {
        var row = priceDataList[0];
        foreach (var later in priceDataList)
            if (later.Chapter <= chapter)
                row = later;
        var tickets = type switch
        {
            CostumeItemType.Jacket => row.Jacket,
            CostumeItemType.Pants => row.Pants,
            CostumeItemType.Cosmetic => row.Cosmetic,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "The story gives no such costume")
        };
        return new() { EventTicket = tickets };
    }
}
