/*
 * Checks that chapters, quests, quest groups and cutscenes refer to things that exist, and that
 * the story can be paid for. Run goes through the tables row by row, leaves quests to CheckQuest
 * and groups to CheckGroup, and calls CheckStars once for the sums over the whole story. The
 * common quests, which IsCommon picks out, are the measure for the rest: an episode needs some,
 * and a group must cost as much as they do. Complaints do not stop a check, so one row can get
 * several.
 */
namespace Workbench;

/// <summary>Checks the tables of chapters, quests and scenes.</summary>
static class StoryCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        foreach (var row in GameDB.ChapterTable.Rows)
        {
            var at = problems.At("CSV/Chapter/Chapter", row.Id);
            at.Refers("Title", row.Title, GameDB.TextTable.Contains);
            at.Refers("EndingTemplate", row.EndingTemplate, name => Resources.Exists("UI/Story/" + name, typeof(SceneNode)));
            at.Refers("StartRegionId", row.StartRegionId, GameDB.RegionTable.Contains);
        }
        foreach (var row in GameDB.QuestTable.Rows) CheckQuest(problems.At("CSV/Quest/Quest", row.Id), row);
        foreach (var row in GameDB.QuestGroupTable.Rows) CheckGroup(problems.At("CSV/QuestGroup/QuestGroup", row.Id), row);
        CheckStars(problems);
        foreach (var row in GameDB.TownCutsceneTable.Rows)
        {
            var at = problems.At("CSV/TownCutscene/TownCutscene", row.Id);
            at.Refers("Condition", row.Condition, GameDB.QuestTable.Contains);
            at.Refers("CharacterArrangement", row.CharacterArrangement, GameDB.CharacterArrangementTable.Contains);
        }
    }

    /// <summary>Checks that the story costs no more stars than players can get: one for each main stage.</summary>
    static void CheckStars(TableProblems problems)
    {
        // Only common quests are added up. CheckGroup demands that a group costs the same as the
        // common quests of its episode, so counting both would charge for the episode twice.
        var cost = GameDB.QuestTable.Rows.Where(IsCommon).Sum(quest => quest.Cost);
        var stars = GameDB.StageTable.Rows.Count(stage => stage.Group == StagePlayInfo.MAIN_GROUP);
        // The sum belongs to no single row, so the complaint is placed at the last quest. The
        // pattern fails for an empty table, which has no row to name.
        if (GameDB.QuestTable.Rows is [.., var last])
            problems.At("CSV/Quest/Quest", last.Id).Expect(cost <= stars, $"the story costs {cost} stars, but the stages give {stars}");
    }

    static void CheckGroup(TableProblems.Row at, QuestGroupRow row)
    {
        at.Expect(HasQuests(row.ChapterNum, row.EpisodeNum), "its episode has no common quests");
        at.Expect(QuestGroupModule.IsValidQuestGroup(row.ChapterNum, row.EpisodeNum, row.Id), "it has no quests, or some of another episode");
        var episode = GameDB.QuestTable.Rows.Where(quest => (quest.ChapterNum, quest.EpisodeNum) == (row.ChapterNum, row.EpisodeNum)).ToList();
        // Only the totals have to match, not the number of quests: if the common quests cost 1, 2
        // and 3 stars, a group of two quests at 3 each is right.
        at.Expect(episode.Where(IsCommon).Sum(quest => quest.Cost) == episode.Where(quest => quest.QuestGroupId == row.Id).Sum(quest => quest.Cost),
            "it does not cost as many stars as the common quests");
    }

    static bool IsCommon(QuestRow quest) => QuestGroupModule.IsDefaultQuestGroup(quest.QuestGroupId);

    static void CheckQuest(TableProblems.Row at, QuestRow row)
    {
        // Quests point to a chapter by its number, not by its row id, so the table is searched
        // rather than asked with Contains.
        at.Expect(GameDB.ChapterTable.Rows.Exists(chapter => chapter.ChapterNum == row.ChapterNum), $"there is no chapter {row.ChapterNum}");
        at.Expect(row.EpisodeNum > 0, "episodes count from 1");
        at.Expect(HasQuests(row.ChapterNum, row.EpisodeNum), "its episode has no common quests");
        at.Expect(QuestGroupModule.IsDefaultQuestGroup(row.QuestGroupId) || GameDB.QuestGroupTable.Contains(row.QuestGroupId), $"there is no group {row.QuestGroupId}");
        // The name must be one of these five, and the next check also wants a sprite for it. An
        // empty icon would pass there, as Refers allows empty cells, but it fails here. A new kind
        // of quest needs its icon added to this list.
        at.Expect(row.Icon is "quest_hair" or "quest_top" or "quest_bottoms" or "quest_cleaning" or "quest_conversation", $"the icon {row.Icon} tells no kind of quest");
        at.Refers("Icon", row.Icon, icon => Resources.Exists($"{StoryQuestDB.QUEST_ICON_FOLDER_PATH}/{icon}", typeof(Sprite)));
        at.Refers("UnlockCondition", row.UnlockCondition, GameDB.QuestTable.Contains);
        at.Refers("UnlockCutscene", row.UnlockCutscene, GameDB.TownCutsceneTable.Contains);
        at.Refers("ClearCutscene", row.ClearCutscene, GameDB.TownCutsceneTable.Contains);
        at.Refers("Client", row.Client, GameDB.CharacterTable.Contains);
        at.Expect(row.Desc_English == row.Desc_EN, "Desc_English and Desc_EN differ");
        // Goes by the values of LangCode, so a language added there at once requires a description
        // in each quest.
        foreach (var language in Enum.GetValues<LangCode>()) at.Expect(row.DescIn(language).Length > 0, $"its description lacks {language}");
        // After the last quest of the story, nothing comes.
        at.Expect(!row.IsFinal || row == GameDB.QuestTable.Rows[^1], "only the last quest can be final");
    }

    /// <summary>
    /// Quests of a special group do not count. A common quest therefore fulfils this for its own
    /// episode, and in CheckQuest the rule only bites for quests of other groups.
    /// </summary>
    internal static bool HasQuests(int chapter, int episode) =>
        GameDB.QuestTable.Rows.Exists(quest => quest.ChapterNum == chapter && quest.EpisodeNum == episode && IsCommon(quest));
}
