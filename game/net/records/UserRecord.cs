namespace Varnok;

/// <summary>Counts what the player has done, to unlock costumes. Some numbers come from other saved data.</summary>
public static class UserRecord
{
    const string KEY = "USER_RECORD_";

    /// <summary>Whether actions of this type are counted here. Other numbers come from other saved data.</summary>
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
                // No episode follows the last one, so it stays the current one after its end.
                var (chapter, episode) = (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber);
                data.EpisodeName = StoryQuest.IsFinalQuestCleared()
                    ? UserRecordData.GetEpisodeName(chapter, episode)
                    : UserRecordData.GetPrevEpisodeName(chapter, episode);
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

    /// <summary>
    /// Estimates the event tickets spent before they were counted, from the prices of the owned costumes. Of those that a quest brings, the
    /// first of each kind was free.
    /// </summary>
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
