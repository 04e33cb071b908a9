namespace Varnok;

public partial class StoryQuest
{
    /// <summary>Percent after so many quests: the first episode has few stars, and should feel quick.</summary>
    static readonly int[] tutorialProgress = [0, 30, 45, 60, 70, 80, 90, 95, 100];

    public static bool IsTutorialEpisode() => StoryStorage.CurrentAreaNumber == 1 && StoryStorage.CurrentDayNumber == 1;

    /// <summary>Percent of the current episode, by the stars of its quests.</summary>
    /// <param name="zeroToMax">Show an episode that has just begun as the end of the last one.</param>
    public static int GetEpisodeProgress(bool zeroToMax)
    {
        var cleared = StoryStorage.CompletedDayQuests;
        if (IsTutorialEpisode()) return tutorialProgress.ElementAtOrDefault(cleared.Count);
        if (zeroToMax && cleared.Count == 0) return 100;
        var episode = StoryQuestDB.Data.ElementAtOrDefault(StoryStorage.CurrentAreaNumber - 1)?.ElementAtOrDefault(StoryStorage.CurrentDayNumber - 1);
        var total = CalcSumOfQuestCost(episode?.Keys ?? Enumerable.Empty<string>(), false);
        return total == 0 ? 0 : Math.Min((int)MathF.Ceiling(CalcSumOfQuestCost(cleared, false) / (float)total * 100), 100);
    }

    public static int CalcSumOfQuestCost(IEnumerable<string> questIds, bool includeEpisodeFirst) =>
        questIds.Select(GameDB.QuestTable.Find).Where(row => row != null && (includeEpisodeFirst || !row.IsEpisodeFirst)).Sum(row => row!.Cost);
}
