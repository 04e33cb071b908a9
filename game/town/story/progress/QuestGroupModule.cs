namespace Varnok;

/// <summary>Decides, once before an episode begins, which quests the player gets if it has different ones for some players.</summary>
public class QuestGroupModule : Module
{
    public const string DEFAUL_QUEST_GROUP_ID = "default";

    static LuskModule? Platform => EnginePlatform.IsEditor ? null : GameSystem.FindModule<LuskModule>();

    /// <summary>Whether this is the group of the quests that everybody plays.</summary>
    public static bool IsDefaultQuestGroup(string? questGroupId) => questGroupId is null or "" or DEFAUL_QUEST_GROUP_ID;

    /// <summary>Whether the group is meant for that episode and has quests, all of which belong there.</summary>
    public static bool IsValidQuestGroup(int chapterNumber, int episodeNumber, string questGroupId)
    {
        if (GameDB.QuestGroupTable.Find(questGroupId) is not { } group || (group.ChapterNum, group.EpisodeNum) != (chapterNumber, episodeNumber)) return false;
        var quests = GameDB.QuestTable.Rows.Where(quest => quest.QuestGroupId == questGroupId).ToList();
        return quests.Count > 0 && quests.TrueForAll(quest => (quest.ChapterNum, quest.EpisodeNum) == (chapterNumber, episodeNumber));
    }

    public static bool CheckEntryTime(QuestGroupRow row) => row.EntryStartTime <= TimeModule.UtcNow() && TimeModule.UtcNow() < row.EntryEndTime;

    public static bool CheckCountryCode(QuestGroupRow row) => row.CountryCode.Count == 0 || Platform is { } platform && row.CountryCode.Contains(platform.CountryCode);

    public static bool CheckLastQosnDigit(QuestGroupRow row) =>
        row.LastQosnDigit.Count == 0 || Platform?.Qosn is [.., var digit] && row.LastQosnDigit.Contains(digit.ToString());

    public override void OnRegistered()
    {
        foreach (var row in GameDB.QuestGroupTable.Rows)
            if (!IsValidQuestGroup(row.ChapterNum, row.EpisodeNum, row.Id))
                LogSystem.Error("유효하지 않은 데이터를 가진 QuestGroup이 있습니다. Id=" + row.Id);
    }

    /// <summary>Chooses the first group that fits the player. Does nothing if the episode already has a group.</summary>
    public void DecideQuestGroup(int chapterNumber, int episodeNumber)
    {
        if (StoryStorage.QuestGroups.TryGetValue(chapterNumber - 1, episodeNumber - 1, out _)) return;
        var fitting = GameDB.QuestGroupTable.Rows.FirstOrDefault(row =>
            (row.ChapterNum, row.EpisodeNum) == (chapterNumber, episodeNumber) && CheckEntryTime(row) && CheckCountryCode(row) && CheckLastQosnDigit(row));
        var id = fitting != null && IsValidQuestGroup(chapterNumber, episodeNumber, fitting.Id) ? fitting.Id : DEFAUL_QUEST_GROUP_ID;
        StoryStorage.QuestGroups.Add(chapterNumber - 1, episodeNumber - 1, id);
        StorageModule.Save<StoryStorage>();
        StoryQuestDB.OverrideDataByQuestGroup(id);
    }

    /// <summary>Applies the groups again, because the login may have brought another save.</summary>
    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        StoryQuestDB.Reload();
        StoryQuestDB.OverrideDataByQuestGroup(StoryStorage.QuestGroups);
    }
}
