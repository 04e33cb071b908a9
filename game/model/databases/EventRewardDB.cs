namespace Varnok;

/// <summary>The rewards of live events and of other sources, by event and kind of reward.</summary>
public static class EventRewardDB
{
    /// <summary>The ending of a row's event id that makes it hold for every event of its type.</summary>
    public const string DEFAULT_POSTFIX = "_Default";

    public static readonly Dictionary<string, Dictionary<int, Item>> Items = [];

    /// <summary>A reward. When the table has no row for it, its id is null and it contains nothing.</summary>
    public class Item
    {
        public string? Id;

        /// <summary>The event's id as in the table, including <see cref="DEFAULT_POSTFIX"/>.</summary>
        public string? EventId;
        public List<ServerItem> ServerItems = [];
        public List<CostumeItem> CostumeItems = [];
        public string? NoticeText;
    }

    public static void Load()
    {
        if (GameDB.EventRewardTable.Count == 0)
        {
            LogSystem.Error("EventRewardDB 생성 실패: EventRewardTable 비어있습니다.");
            return;
        }
        Items.Clear();
        foreach (var row in GameDB.EventRewardTable.Rows)
        {
            Items.GetOrNew(KeyOf(row)).TryAdd(row.Kind, new()
            {
                Id = row.Id,
                EventId = row.EventId,
                ServerItems = ReadServerItemReward(row.Id, row.ServerItem),
                CostumeItems = ReadCostumeItemReward(row.Id, row.CostumeItem),
                NoticeText = row.NoticeText
            });
        }
    }

    /// <summary>Returns the event's own reward, else the one for its type, else an empty one.</summary>
    public static Item Get(string? eventId, string? eventType, int kind)
    {
        if (Items.TryGetValue(eventId ?? "", out var kinds) && kinds.TryGetValue(kind, out var item)) return item;
        if (Items.TryGetValue(eventType ?? "", out kinds) && kinds.TryGetValue(kind, out item)) return item;
        LogSystem.Info("Default값이 지정되지 않은 이벤트 보상을 요청했습니다. eventType=" + eventType);
        return new();
    }

    public static List<ServerItem> ReadServerItemReward(string id, List<string> rawData)
    {
        var rewards = new List<ServerItem>();
        foreach (var text in rawData)
        {
            var (type, count) = RewardText.Read(text);
            if (IsValidServerItemReward(type)) rewards.Add(ServerItem.NewStackable(type, count));
            else LogSystem.Warning($"EventReward의 ServerItem항목에 사용할 수 없는 아이템이 포함되어 있습니다, Id={id}, ItemType={type}");
        }
        return rewards;
    }

    public static List<CostumeItem> ReadCostumeItemReward(string id, List<string> rawData)
    {
        var rewards = new List<CostumeItem>();
        foreach (var text in rawData)
        {
            var item = CostumeItem.FromUniqueKey(text);
            if (item.ItemType != CostumeItemType.Unknown && !item.CharacterId.IsNullOrEmpty() && !item.CostumeId.IsNullOrEmpty()) rewards.Add(item);
            else LogSystem.Warning($"EventReward의 CostumeItem항목에 사용할 수 없는 아이템이 포함되어 있습니다, Id={id}, Item={text}");
        }
        return rewards;
    }

    /// <summary>Whether an event can bring this item: anything that an episode can bring, season coins and mannequins.</summary>
    public static bool IsValidServerItemReward(ServerItemType type) =>
        ClearRewardDB.IsValidReward(type) || type is ServerItemType.SeasonCoin or ServerItemType.Mannequin;

    internal static string KeyOf(EventRewardRow row) => row.EventId.RemoveSuffix(DEFAULT_POSTFIX);
}
