namespace Varnok;

// This part tells the progress by the story's save. It also works outside of the town.
public partial class StoryQuest
{
    const string CHAPTER_TITLE_FORMAT = "{0} {1}";

    /// <summary>The percentage after each number of quests. The first episode has few stars, and should feel quick.</summary>
    static readonly int[] tutorialProgress = [0, 30, 45, 60, 70, 80, 90, 95, 100];

    public static bool IsTutorialEpisode() => Chapter == 1 && Episode == 1;
    public static bool IsCurrentEpisodeCleared() => Cleared.Count == QuestsOf(Chapter, Episode).Count;
    public static bool IsCurrentChapterCleared() => Episode == EpisodeCountOf(Chapter) && IsCurrentEpisodeCleared();
    public static bool IsFinalQuestCleared() => Cleared.Exists(id => GameDB.QuestTable.Find(id) is { IsFinal: true });
    public static bool IsAllQuestCleared() => IsFinalQuestCleared() && StoryStorage.CurrentQuests.Count == 0;

    public static bool IsEpisodeFirstQuestCleared(string questId) => OpensEpisode(questId) && Cleared.Contains(questId);
    public static bool IsChapterFirstQuestCleared(string questId) => Chapter > 1 && Episode == 1 && IsEpisodeFirstQuestCleared(questId);

    /// <summary>Whether an episode waits to begin.</summary>
    public static bool HasEpisodeFirstQuest() => StoryStorage.CurrentQuests.Exists(OpensEpisode);

    public static List<string> GetClearCutscenes(string questId) => GameDB.QuestTable.Find(questId)?.ClearCutscene ?? [];
    public static List<string> GetUnlockCutscenes(string questId) => GameDB.QuestTable.Find(questId)?.UnlockCutscene ?? [];

    /// <summary>Finds the next episode. Returns false at the end of the story.</summary>
    public static bool GetNextChapterAndEpisode(out int chapter, out int episode)
    {
        var isLastOfChapter = Episode >= EpisodeCountOf(Chapter);
        chapter = isLastOfChapter ? Chapter + 1 : Chapter;
        episode = isLastOfChapter ? 1 : Episode + 1;
        return chapter <= StoryQuestDB.Data.Count;
    }

    /// <summary>Finds the previous episode. Returns false at the beginning of the story.</summary>
    public static bool GetPrevChapterAndEpisode(out int chapter, out int episode)
    {
        chapter = Episode > 1 ? Chapter : Chapter - 1;
        episode = Episode > 1 ? Episode - 1 : EpisodeCountOf(chapter);
        return chapter >= 1;
    }

    /// <summary>Returns the episode that list and button show: the previous one, until the first quest of the new one is done.</summary>
    public static (int Chapter, int Episode) GetShownEpisode() =>
        Cleared.Count == 0 && GetPrevChapterAndEpisode(out var chapter, out var episode) ? (chapter, episode) : (Chapter, Episode);

    public static string GetEpisodeText(string format) => string.Format(format, GetShownEpisode().Episode);

    public static string GetChapterText() => FindChapter(GetShownEpisode().Chapter) is { } row
        ? string.Format(CHAPTER_TITLE_FORMAT, I18N.GetFormatText("chapter_name", row.ChapterNum), I18N.GetText(row.Title))
        : "";

    /// <summary>Returns the progress of the current episode in percent, by the stars of its quests.</summary>
    /// <param name="zeroToMax">Whether an episode that has just begun counts as 100 percent, like the end of the last one.</param>
    public static int GetEpisodeProgress(bool zeroToMax)
    {
        if (IsTutorialEpisode()) return tutorialProgress.ElementAtOrDefault(Cleared.Count);
        if (zeroToMax && Cleared.Count == 0) return 100;
        var total = CalcSumOfQuestCost(QuestsOf(Chapter, Episode).Keys, includeEpisodeFirst: false);
        var paid = CalcSumOfQuestCost(Cleared, includeEpisodeFirst: false);
        return total == 0 ? 0 : Math.Min((int)MathF.Ceiling(paid / (float)total * 100), 100);
    }

    public static int CalcSumOfQuestCost(IEnumerable<string> questIds, bool includeEpisodeFirst) =>
        questIds.Select(GameDB.QuestTable.Find).Where(row => row != null && (includeEpisodeFirst || !row.IsEpisodeFirst)).Sum(row => row!.Cost);

    /// <summary>Returns the quests of an episode; empty if the story has no such episode.</summary>
    static Dictionary<string, QuestRow> QuestsOf(int chapter, int episode) =>
        StoryQuestDB.Data.ElementAtOrDefault(chapter - 1)?.ElementAtOrDefault(episode - 1) ?? [];

    static int EpisodeCountOf(int chapter) => StoryQuestDB.Data.ElementAtOrDefault(chapter - 1)?.Count ?? 0;
    static ChapterRow? FindChapter(int number) => GameDB.ChapterTable.Rows.FirstOrDefault(row => row.ChapterNum == number);
    static bool OpensEpisode(string questId) => !IsTutorialEpisode() && GameDB.QuestTable.Find(questId) is { IsEpisodeFirst: true };
}
