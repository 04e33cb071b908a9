/*
 * Checks the rewards of episodes, events and days as the tables hold them, and then the screens
 * that show them. CheckEvents and CheckDays look only at gifts that some row brings, while
 * CheckKinds goes through every type that is a valid reward and so finds a missing picture before
 * a row needs it. The views come from ViewsOf; when they are missing, CheckKinds reports it and
 * the other two leave out their tests of pictures.
 */
namespace Workbench;

/// <summary>Checks that rewards contain things that can be given and shown, and that no day or event lacks its reward.</summary>
static class RewardCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        foreach (var row in GameDB.ClearRewardTable.Rows)
        {
            var at = problems.At("CSV/ClearReward/ClearReward", row.Id);
            at.Expect(StoryCheck.HasQuests(row.ChapterNum, row.EpisodeNum), "its episode has no quests");
            // The row is read as a reward and the counts are compared: if it lists three items and
            // only two come back, one could not be given.
            at.Expect(ClearRewardDB.ReadItemReward(row.Id, row.Item).Count == row.Item.Count, "it holds an item that an episode does not give");
        }
        CheckEvents(problems);
        CheckDays(problems);
        CheckKinds(problems);
    }

    /// <summary>Checks that every screen has a picture for each kind of gift, whether a row brings that kind already or not.</summary>
    static void CheckKinds(TableProblems problems)
    {
        // If these views are missing, the test of their screen is false for each type, so a lost
        // template shows up as a gift without a picture.
        var dialogViews = ViewsOf("UI/RewardDialog", "Rewards");
        var slotViews = ViewsOf("UI/Daily/Day", "Reward");
        (string Screen, Func<ServerItemType, bool> CanShow)[] screens =
        [
            (nameof(ListViewMailboxDescription), ListViewMailboxDescription.CanShow),
            (nameof(PurchaseResultDialog), PurchaseResultDialog.CanShow),
            (nameof(EpisodeClearDialog), EpisodeClearDialog.CanShow),
            (nameof(RewardBubble), RewardBubble.CanShow),
            ("UI/RewardDialog", type => dialogViews != null && RewardDialog.FindLabel(dialogViews, type) != null),
            ("UI/Daily/Day", type => slotViews != null && DailyRewardDialog.FindView(slotViews, type) != null),
            (nameof(TownUtility.GetItemFlyTypeFromItemType), type => TownUtility.GetItemFlyTypeFromItemType(type) != TownUtility.ItemFlyType.Invalid),
        ];
        foreach (var type in Enum.GetValues<ServerItemType>().Where(ClearRewardDB.IsValidReward))
            foreach (var (screen, canShow) in screens)
                problems.At(screen, $"{type}").Expect(canShow(type), "this gift has no picture here");
        // Mails are checked apart, since their attachments need not be among the types that pass
        // IsValidReward. Costumes are left out.
        foreach (var item in Services.GameMail.All.SelectMany(mail => mail.Attachments).Where(item => item.Type != ServerItemType.Costume))
            problems.At(nameof(Services.GameMail), $"{item.Type}").Expect(ListViewMailboxDescription.CanShow(item.Type), "the mailbox has no picture for it");
    }

    static void CheckEvents(TableProblems problems)
    {
        var dialogViews = ViewsOf("UI/RewardDialog", "Rewards");
        // Holds each pair of event key and kind seen so far. Kinds 1 and 2 under one key are fine;
        // a second 1 makes Add return false and is reported.
        var kinds = new HashSet<(string, int)>();
        foreach (var row in GameDB.EventRewardTable.Rows)
        {
            var at = problems.At("CSV/EventReward/EventReward", row.Id);
            at.Expect(kinds.Add((EventRewardDB.KeyOf(row), row.Kind)), $"{row.EventId} has two rewards of kind {row.Kind}");
            at.Expect(row.ServerItem.Count + row.CostumeItem.Count > 0, "it gives nothing");
            var items = EventRewardDB.ReadServerItemReward(row.Id, row.ServerItem);
            at.Expect(items.Count == row.ServerItem.Count, "it holds an item that an event does not give");
            // Without views the test passes, so that a missing template is not reported again for
            // every item.
            foreach (var item in items)
                at.Expect(dialogViews == null || RewardDialog.FindLabel(dialogViews, item.Type) != null, $"the reward dialog cannot show {item.Type}");
            at.Refers("CostumeItem", row.CostumeItem, LookCheck.IsWearable);
            at.Refers("NoticeText", row.NoticeText, GameDB.TextTable.Contains);
        }
    }

    static void CheckDays(TableProblems problems)
    {
        var slotViews = ViewsOf("UI/Daily/Day", "Reward");
        foreach (var row in GameDB.DailyRewardTable.Rows)
            problems.At("CSV/DailyReward/DailyReward", row.Id).Refers("Costume", row.Costume, LookCheck.IsWearable);
        // Days count from 1, and the last one is included. Asking for each day, instead of walking
        // the rows, is what brings a day without a reward to light.
        for (var day = 1; day <= FirstDailyReward.REWARD_DAY_NUMBER_MAX; day++) CheckDay("New", day, GameDB.GetFirstDailyRewardItems(day));
        foreach (var table in Enum.GetValues<BasicDailyRewardTable>())
            for (var day = 1; day <= BasicDailyReward.REWARD_DAY_NUMBER_MAX; day++)
                CheckDay(table.ToString(), day, GameDB.GetBasicDailyRewardItems(table, day));

        void CheckDay(string table, int day, EnumDictionary<ServerItemType, ServerItem>? items)
        {
            // The id is put together from table and day, such as New_3, because a missing day has
            // no row to take it from.
            var at = problems.At("CSV/DailyReward/DailyReward", $"{table}_{day}");
            at.Expect(items is { Count: > 0 }, $"day {day} of table {table} brings nothing");
            // Without items there is nothing to show, and without views every type would fail for
            // the same reason.
            if (items == null || slotViews == null) return;
            foreach (var type in items.Keys) at.Expect(DailyRewardDialog.FindView(slotViews, type) != null, $"the slot of a day cannot show {type}");
        }
    }

    /// <summary>The parts of a template that show rewards; null when they are missing, which <see cref="CheckKinds"/> reports.</summary>
    static Transform? ViewsOf(string template, string parent) => Resources.Load<SceneNode>(template)?.Transform.FindChildByName(parent);
}
