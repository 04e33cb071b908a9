namespace Varnok;

/// <summary>The rewards for clearing the story's episodes.</summary>
public static class ClearRewardDB
{
    /// <summary>The chapters, each with the rewards of its episodes, both counted from 0. An episode without a reward has no id.</summary>
    public static readonly List<List<RewardData>> Data = [];

    public record struct RewardData(string? Id, int ChapterNum, int EpisodeNum, int Coin, List<ItemReward>? Item);

    public record struct ItemReward(ServerItemType Type, int Count);

    public static void Load()
    {
        if (GameDB.ClearRewardTable.Count == 0)
        {
            LogSystem.Error("ClearRewardDB 생성 실패: ClearRewardTable이 비어있습니다.");
            return;
        }
        foreach (var row in GameDB.ClearRewardTable.Rows)
        {
            while (Data.Count < row.ChapterNum) Data.Add([]);
            var episodes = Data[row.ChapterNum - 1];
            while (episodes.Count < row.EpisodeNum) episodes.Add(default);
            episodes[row.EpisodeNum - 1] = new(row.Id, row.ChapterNum, row.EpisodeNum, row.Coin, ReadItemReward(row.Id, row.Item));
        }
    }

    public static List<ItemReward> ReadItemReward(string rewardId, List<string> rawData)
    {
        var rewards = new List<ItemReward>();
        foreach (var text in rawData)
        {
            var (type, count) = RewardText.Read(text);
            if (IsValidReward(type)) rewards.Add(new(type, count));
            else LogSystem.Warning($"ClearReward의 Item항목에 사용할 수 없는 아이템이 포함되어 있습니다, Id={rewardId}, ItemType={type}");
        }
        return rewards;
    }

    /// <summary>Returns the reward as screens show it, coins first.</summary>
    public static List<ServerItem> ConvertToServerItems(RewardData rewardData)
    {
        var items = new List<ServerItem>();
        if (rewardData.Coin > 0) items.Add(ServerItem.NewCoin(rewardData.Coin));
        foreach (var (type, count) in rewardData.Item ?? []) items.Add(ServerItem.NewStackable(type, count));
        return items;
    }

    /// <summary>Whether an episode's reward can list this item. Coins can't be listed, because they have a column of their own.</summary>
    public static bool IsValidReward(ServerItemType type) => type is
        ServerItemType.InfiniteHeart or ServerItemType.BoosterRocketAndButterfly or ServerItemType.BoosterBomb or ServerItemType.BoosterCube
        or ServerItemType.Eraser or ServerItemType.EventTicket or ServerItemType.Scissors or ServerItemType.Hammer
        or ServerItemType.InfiniteBoosterRnB or ServerItemType.InfiniteBoosterBomb or ServerItemType.InfiniteBoosterCube;
}
