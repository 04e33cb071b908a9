namespace Varnok;

/// <summary>Sorts the wardrobe's lists: the story's costumes in its order, others by price, locked ones by what unlocks them.</summary>
public static class CostumeOrder
{
    static readonly UserRecordType[] LOCKED_SALE_ITEM_SORT_ORDER =
    [
        UserRecordType.GetAttendanceReward, UserRecordType.ConnectFacebook, UserRecordType.SendHeart, UserRecordType.ShareSnapshot,
        UserRecordType.ClearLevel, UserRecordType.UseButterfly, UserRecordType.UseCoin, UserRecordType.WatchAdvertisement,
        UserRecordType.ClearEpisode,
    ];

    enum Group { Tutorial, Story, Gift, Advertisement, Priced, LockedSale, Locked }

    /// <summary>The place of an entry. It is a class, as .NET brings compiled sorting for classes, but compiles it anew for every struct.</summary>
    sealed record Rank(Group Group, int First = 0, int Second = 0, int Third = 0) : IComparable<Rank>
    {
        public int CompareTo(Rank? other)
        {
            if (other == null) return 1;
            if (Group != other.Group) return Group - other.Group;
            if (First != other.First) return First.CompareTo(other.First);
            return Second != other.Second ? Second.CompareTo(other.Second) : Third.CompareTo(other.Third);
        }
    }

    /// <summary>Sorts the entries; those that are equal keep their order.</summary>
    /// <param name="onTutorial">Puts the two jackets first that the tutorial explains.</param>
    public static List<T> Sort<T>(IEnumerable<T> entries, Func<T, (CostumeItem Item, CostumeState State)> read, string targetId, bool onTutorial)
        where T : class
    {
        var sorted = entries.OrderBy(entry => RankOf(read(entry), targetId, onTutorial));
        // Costumes of a collection follow directly after the first of them.
        return [.. sorted.GroupBy(entry => TagOf(read(entry)) ?? new object()).SelectMany(collection => collection)];
    }

    static bool IsTutorialCostume(CostumeItem item, string targetId) =>
        item is { ItemType: CostumeItemType.Jacket, CharacterId: "ziriz", CostumeId: "434" or "436" } && targetId == item.CharacterId;

    static CostumeSaleRow? FindRow(CostumeItem item) =>
        item.GetUniqueKey() is var key && CostumeSaleDB.Exist(key, includeNoSale: true) ? CostumeSaleDB.GetRow(key) : null;

    static string? TagOf((CostumeItem Item, CostumeState State) cell) =>
        cell.State != CostumeState.Locked && FindRow(cell.Item) is { Tag: { Length: > 0 } tag } ? tag : null;

    static Rank RankOf((CostumeItem Item, CostumeState State) cell, string targetId, bool onTutorial)
    {
        var (item, state) = cell;
        if (onTutorial && IsTutorialCostume(item, targetId)) return new(Group.Tutorial, state == CostumeState.Collected ? 0 : 1);
        var row = FindRow(item);
        if (state == CostumeState.Locked)
        {
            if (row is not { IsOnSale: true, UserRecordData: var feat }) return new(Group.Locked);
            var size = feat.Type == UserRecordType.ClearEpisode ? UserRecordData.ConvertEpisodeNameToInt(feat.EpisodeName) : feat.IntArg;
            return new(Group.LockedSale, Array.IndexOf(LOCKED_SALE_ITEM_SORT_ORDER, feat.Type), size);
        }
        if (CostumeTimeline.ItemMap.TryGetValue(item, out var entry) && GameDB.QuestTable.Find(entry.QuestId) is { } quest)
            return new(Group.Story, quest.ChapterNum, quest.EpisodeNum, item.CharacterId == targetId ? 0 : 1);
        if (row == null) return new(Group.Gift);
        return new(row.Price.Advertisement ? Group.Advertisement : Group.Priced, row.IsOnSale ? row.Price.GetAmount() : 0);
    }
}
