namespace Workbench;

/// <summary>Rewards give what can be given, and no day or event goes without.</summary>
static class RewardCheck
{
    const int FIRST_DAYS = 8, BASIC_DAYS = 7;

    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        foreach (var row in GameDB.ClearRewardTable.Rows)
        {
            var at = problems.At("CSV/ClearReward/ClearReward", row.Id);
            at.Expect(StoryCheck.HasQuests(row.ChapterNum, row.EpisodeNum), "its episode has no quests");
            at.Expect(ClearRewardDB.ReadItemReward(row.Id, row.Item).Count == row.Item.Count, "it holds an item that an episode does not give");
        }
        CheckEvents(problems);
        CheckDays(problems);
    }

    static void CheckEvents(TableProblems problems)
    {
        var kinds = new HashSet<(string, int)>();
        foreach (var row in GameDB.EventRewardTable.Rows)
        {
            var at = problems.At("CSV/EventReward/EventReward", row.Id);
            at.Expect(kinds.Add((EventRewardDB.KeyOf(row), row.Kind)), $"{row.EventId} has two rewards of kind {row.Kind}");
            at.Expect(row.ServerItem.Count + row.CostumeItem.Count > 0, "it gives nothing");
            at.Expect(EventRewardDB.ReadServerItemReward(row.Id, row.ServerItem).Count == row.ServerItem.Count, "it holds an item that an event does not give");
            at.Refers("CostumeItem", row.CostumeItem, LookCheck.IsWearable);
            at.Refers("NoticeText", row.NoticeText, GameDB.TextTable.Contains);
        }
    }

    static void CheckDays(TableProblems problems)
    {
        foreach (var row in GameDB.DailyRewardTable.Rows)
            problems.At("CSV/DailyReward/DailyReward", row.Id).Refers("Costume", row.Costume, LookCheck.IsWearable);
        for (var day = 1; day <= FIRST_DAYS; day++) CheckDay("New", day, GameDB.GetFirstDailyRewardItems(day));
        foreach (var table in Enum.GetValues<BasicDailyRewardTable>())
            for (var day = 1; day <= BASIC_DAYS; day++)
                CheckDay(table.ToString(), day, GameDB.GetBasicDailyRewardItems(table, day));

        void CheckDay(string table, int day, EnumDictionary<ServerItemType, ServerItem>? items) =>
            problems.At("CSV/DailyReward/DailyReward", $"{table}_{day}").Expect(items is { Count: > 0 }, $"day {day} of table {table} brings nothing");
    }
}
