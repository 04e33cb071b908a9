namespace Varnok;

/// <summary>The quests that this player meets, by chapter and episode. Groups of quests can replace the usual ones.</summary>
public static class StoryQuestDB
{
    public const string QUEST_ICON_FOLDER_PATH = "UI/Icons";

    /// <summary>The chapters, each with its episodes, each with its quests by id. Chapters and episodes are counted from 0.</summary>
    public static readonly List<List<Dictionary<string, QuestRow>>> Data = [];

    /// <summary>Adds the quests that all players have in common.</summary>
    public static void Load()
    {
        if (GameDB.QuestTable.Count == 0)
        {
            LogSystem.Error("StoryQuestDB 생성 실패: QuestTable가 비어있습니다.");
            return;
        }
        foreach (var row in GameDB.QuestTable.Rows)
        {
            if (!QuestGroupModule.IsDefaultQuestGroup(row.QuestGroupId)) continue;
            while (Data.Count < row.ChapterNum) Data.Add([]);
            var episodes = Data[row.ChapterNum - 1];
            while (episodes.Count < row.EpisodeNum) episodes.Add([]);
            AddData(row.Id);
        }
    }

    public static void Initialize() => Data.Clear();

    public static void Reload()
    {
        Initialize();
        Load();
    }

    public static void AddData(string questId)
    {
        if (GameDB.QuestTable.Find(questId) is { } row) EpisodeOf(row).Add(questId, row);
        else LogSystem.Info("StoryQuestDB.AddData, 유효하지 않은 Quest ID 입니다, id=" + questId);
    }

    public static void RemoveData(string questId)
    {
        if (GameDB.QuestTable.Find(questId) is { } row) EpisodeOf(row).Remove(questId);
        else LogSystem.Info("StoryQuestDB.RemoveData, 유효하지 않은 Quest ID 입니다, id=" + questId);
    }

    /// <summary>Replaces all quests of an episode with those of this group.</summary>
    public static void OverrideDataByQuestGroup(string? questGroupId)
    {
        if (QuestGroupModule.IsDefaultQuestGroup(questGroupId)) return;
        if (GameDB.QuestGroupTable.Find(questGroupId!) is not { } group)
        {
            LogSystem.Info("StoryQuestDB.OverrideDataByQuestGroup, 유효하지 않은 QuestGroup ID 입니다, id=" + questGroupId);
            return;
        }
        Data[group.ChapterNum - 1][group.EpisodeNum - 1].Clear();
        foreach (var row in GameDB.QuestTable.Rows)
            if (row.QuestGroupId == questGroupId)
                AddData(row.Id);
    }

    /// <summary>Replaces quests with all groups that the player has met so far, which are given by chapter and episode.</summary>
    public static void OverrideDataByQuestGroup(Dictionary<int, int, string>? questGroupIds)
    {
        if (questGroupIds == null) return;
        foreach (var episodes in questGroupIds.Raw.Values)
            foreach (var questGroupId in episodes.Values)
                OverrideDataByQuestGroup(questGroupId);
    }

    /// <summary>Returns the stars needed from the beginning of the story until the quest is done; -1 for an unknown quest.</summary>
    public static int CalcCostSum(string id)
    {
        if (GameDB.QuestTable.Find(id) is not { } quest)
        {
            LogSystem.Warning("StoryQuestDB.CalcCostSum, 유효하지 않은 퀘스트 ID입니다: " + id);
            return -1;
        }
        var earlierChapters = Data.Take(quest.ChapterNum - 1).SelectMany(chapter => chapter);
        var earlierEpisodes = Data[quest.ChapterNum - 1].Take(quest.EpisodeNum - 1);
        return earlierChapters.Concat(earlierEpisodes).Sum(episode => episode.Values.Sum(row => row.Cost))
            + GetAccumulatedUnlockCondition(id).Sum(condition => GameDB.QuestTable.IdMap[condition].Cost)
            + quest.Cost;
    }

    /// <summary>Returns every quest that must be done before this one, including those that earlier quests depend on.</summary>
    public static List<string> GetAccumulatedUnlockCondition(string id)
    {
        var found = new HashSet<string>();
        var pending = new Stack<string>(GameDB.QuestTable.IdMap[id].UnlockCondition);
        while (pending.TryPop(out var condition))
        {
            if (!found.Add(condition)) continue;
            foreach (var next in GameDB.QuestTable.IdMap[condition].UnlockCondition) pending.Push(next);
        }
        return [.. found];
    }

    /// <summary>Returns the text of the quest in the player's language, else in English, else the quest's id.</summary>
    public static string GetLocalizedDesc(QuestRow row)
    {
        ReadOnlySpan<string> choices = [row.DescIn(I18N.Code), row.Desc_EN, row.Desc_English];
        foreach (var choice in choices)
            if (!string.IsNullOrEmpty(choice))
                return choice;
        return row.Id;
    }

    public static QuestType GetQuestType(QuestRow row) => row.Icon switch
    {
        "quest_hair" => QuestType.Cosmetic,
        "quest_top" or "quest_bottoms" => QuestType.Costume,
        "quest_cleaning" => QuestType.Cleaning,
        "quest_conversation" => row.IsEpisodeFirst ? QuestType.NewEpisode : QuestType.Conversation,
        _ => throw new ArgumentException("StoryQuestDB.GetQuestTypeFromIcon: 타입을 유추할 수 없는 아이콘입니다, icon=" + row.Icon)
    };

    static Dictionary<string, QuestRow> EpisodeOf(QuestRow row) => Data[row.ChapterNum - 1][row.EpisodeNum - 1];
}
