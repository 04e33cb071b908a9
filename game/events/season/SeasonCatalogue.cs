/*
 * Lists what the season shop sells and measures how much of it the player owns. Ownership is read
 * from CostumeStorage.CollectCostumes on each call and never cached here, so a new costume counts
 * at once. The share is of bundles, not single pieces: with 9 of the 18 entries complete it is
 * 0.5.
 */
using static Varnok.LimitedCostumeModule;

namespace Varnok;

/// <summary>The costumes that the season shop sells for season coins, in their order on the screen.</summary>
public static class SeasonCatalogue
{
    /// <summary>
    /// Entries keep the order in which they are written, so moving a line moves the item in the
    /// shop. A repeated key would replace the earlier item without an error.
    /// </summary>
    public static readonly OrderedDictionary<string, ItemInfo> EVENT_ITEMS = new()
    {
        ["2018_01"] = ItemInfo.Of(price: 30, "Cosmetic/ziriz/PumpkinMask"),
        ["2018_02"] = ItemInfo.Of(price: 30, "Cosmetic/vudivu/PumpkinMask"),
        ["2018_03"] = ItemInfo.Of(price: 50, "Cosmetic/ziriz/WitchHat"),
        ["2018_04"] = ItemInfo.Of(price: 150, "Jacket/ziriz/379"),
        ["2018_05"] = ItemInfo.Of(price: 100, "Pants/ziriz/380"),
        ["2018_06"] = ItemInfo.Of(price: 50, "Cosmetic/vudivu/FrankenCap"),
        ["2018_07"] = ItemInfo.Of(price: 150, "Jacket/vudivu/382"),
        ["2018_08"] = ItemInfo.Of(price: 100, "Pants/vudivu/383"),
        ["2019_01"] = ItemInfo.Of(price: 50, "Cosmetic/vudivu/2019HalloweenA"),
        ["2019_02"] = ItemInfo.Of(price: 150, "Jacket/vudivu/1032"),
        ["2019_03"] = ItemInfo.Of(price: 100, "Pants/vudivu/1033"),
        ["2019_04"] = ItemInfo.Of(price: 50, "Cosmetic/vudivu/2019HalloweenB"),
        ["2019_05"] = ItemInfo.Of(price: 150, "Jacket/vudivu/1035"),
        ["2019_06"] = ItemInfo.Of(price: 100, "Pants/vudivu/1036"),
        ["2019_07"] = ItemInfo.Of(price: 50, "Cosmetic/ziriz/2019HalloweenA"),
        ["2019_08"] = ItemInfo.Of(price: 200, "Jacket/ziriz/1028"),
        ["2019_09"] = ItemInfo.Of(price: 50, "Cosmetic/ziriz/2019HalloweenB"),
        ["2019_10"] = ItemInfo.Of(price: 200, "Jacket/ziriz/1030"),
    };

    /// <summary>
    /// A bundle counts only when the player has every piece. An empty list also counts as
    /// collected, as TrueForAll is true for it.
    /// </summary>
    public static bool IsCollected(List<CostumeItem> items) => items.TrueForAll(CostumeStorage.CollectCostumes.Contains);

    /// <summary>Returns how much of the catalogue the player owns, from 0 to 1.</summary>
    public static float GetCollectedPercent() => (float)EVENT_ITEMS.Values.Count(bundle => IsCollected(bundle.Items)) / EVENT_ITEMS.Count;
}
