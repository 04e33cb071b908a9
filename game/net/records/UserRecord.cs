namespace Varnok;

/// <summary>Counts the player's feats. Some are read from other saves instead.</summary>
public static class UserRecord
{
    const string KEY = "USER_RECORD_";

    /// <summary>Whether the feat has a counter of its own.</summary>
    public static bool CheckUseStorage(UserRecordType type) => type is UserRecordType.GetAttendanceReward or UserRecordType.UseCoin
        or UserRecordType.UseButterfly or (>= UserRecordType.SendHeart and <= UserRecordType.UseEventTicket);

    public static string GetStorageKey(UserRecordType type) => KEY + type;

    public static void Increase(UserRecordType type, int amount)
    {
        if (amount < 1) return;
        if (CheckUseStorage(type)) IncreaseStorageData(type, amount);
        else LogSystem.Warning("UserRecord.Increase, Storage에 저장하지 않는 타입의 레코드입니다. type=" + type);
    }

    public static UserRecordData Get(UserRecordType type)
    {
        var data = new UserRecordData { Type = type };
        switch (type)
        {
            case UserRecordType.ClearEpisode:
                data.EpisodeName = UserRecordData.GetPrevEpisodeName(StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber);
                break;
            case UserRecordType.ClearLevel:
                data.IntArg = SyncResources.StageNumber - 1;
                break;
            case UserRecordType.ConnectFacebook:
                data.IntArg = GameSystem.FindModule<LuskModule>()?.IsSnsConnected(QoSnsType.FaceBook) == true ? 1 : 0;
                break;
            default:
                if (CheckUseStorage(type)) data.IntArg = GetStorageData(type);
                else LogSystem.Warning("UserRecord.Get, 유효하지 않은 타입의 레코드입니다. type=" + type);
                break;
        }
        return data;
    }

    public static void Dev_Set(UserRecordType type, int value)
    {
        if (value < 0) return;
        if (CheckUseStorage(type)) StashStorage.SetInt(GetStorageKey(type), value);
        else LogSystem.Warning("UserRecord.Dev_Set, Storage에 저장하지 않는 타입의 레코드입니다. type=" + type);
    }

    public static void Dev_ClearStorageData()
    {
        foreach (var type in Enum.GetValues<UserRecordType>())
            if (CheckUseStorage(type))
                StashStorage.RemoveInt(GetStorageKey(type));
        StorageModule.SaveNow<StashStorage>();
    }

    public static int GetStorageData(UserRecordType type)
    {
        if (!StashStorage.IntKeys.ContainsKey(GetStorageKey(type))) MakeDefault(type);
        return StashStorage.GetInt(GetStorageKey(type), 0);
    }

    public static void IncreaseStorageData(UserRecordType type, int amount) => StashStorage.SetInt(GetStorageKey(type), GetStorageData(type) + amount);

    /// <summary>Saves from before tickets were counted: what the owned costumes cost. The first piece of a kind that a quest gives was free.</summary>
    public static void MakeDefault(UserRecordType type)
    {
        if (type != UserRecordType.UseEventTicket) return;
        var gifts = new HashSet<(string, CostumeItemType)>();
        var sum = 0;
        foreach (var item in CostumeStorage.CollectCostumes)
        {
            var isPriced = CostumeTimeline.ItemMap.TryGetValue(item, out var entry)
                ? !gifts.Add((entry.QuestId, item.ItemType))
                : CostumeSaleDB.Exist(item.GetUniqueKey(), false);
            if (isPriced) sum += Math.Max(0, CostumePrice.GetPrice(item).EventTicket);
        }
        LogSystem.Info($"MakeDefault {type} to {sum}");
        StashStorage.SetInt(GetStorageKey(type), sum);
    }
}
