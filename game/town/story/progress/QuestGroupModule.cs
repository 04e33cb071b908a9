namespace Varnok;

/// <summary>An episode may have other quests for some of the players. This decides once, on the way into it, which the player gets.</summary>
public class QuestGroupModule : Module
{
    public const string DEFAUL_QUEST_GROUP_ID = "default";

    static LuskModule? Platform => EnginePlatform.IsEditor ? null : GameSystem.FindModule<LuskModule>();

    /// <summary>The group of the quests that everybody plays.</summary>
    public static bool IsDefaultQuestGroup(string? questGroupId) => questGroupId is null or "" or DEFAUL_QUEST_GROUP_ID;

    /// <summary>The group is meant for that episode, has quests, and all of them belong there.</summary>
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

    /// <summary>The first row that fits wins. A decision is never revised.</summary>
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

    /// <summary>The login may have brought another save.</summary>
    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        StoryQuestDB.Reload();
        StoryQuestDB.OverrideDataByQuestGroup(StoryStorage.QuestGroups);
    }
}
