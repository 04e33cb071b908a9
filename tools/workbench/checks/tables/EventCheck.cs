/*
 * Collects the events that the calendar brings, looks up the reward for each event and kind, and
 * reports rewards that are missing or hold an item the event has no view for. The local Check
 * walks the kinds of one event and gets each reward from Find, which notes a missing one and still
 * returns it, so that the run goes on. The costumes of the season bundles are checked at the end,
 * without the reward table.
 */
using Services;

namespace Workbench;

/// <summary>Checks that every reward of an event has its row in the tables, and can be shown where the event shows it.</summary>
static class EventCheck
{
    const string TABLE = "CSV/EventReward/EventReward";

    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        // Within four rounds, each of the tailoring classes comes once.
        var rows = Enumerable.Range(0, 4).SelectMany(round =>
            EventCalendar.Rows(DateTime.UnixEpoch.AddDays(round * EventCalendar.ROUND_DAYS), stage: int.MaxValue));
        // An event may come up in more than one round, so each id is kept once. A lookup answers a
        // type without events with an empty sequence, where a dictionary would throw.
        var ids = rows.DistinctBy(row => row.Id).ToLookup(row => row.Type, row => row.Id!);
        var boardViews = Resources.Load<SceneNode>("UI/Events/Design/RewardBox")?.Transform;

        foreach (var id in ids[SpecialCostumeEventModule.EVENT_TYPE])
            problems.At(TABLE, id).Expect(Find(id, SpecialCostumeEventModule.EVENT_TYPE, kind: 1).CostumeItems.Count > 0, "it holds no costume");
        foreach (var id in ids[TailorClassEventModule.EVENT_TYPE].Append(""))
            Check(id, TailorClassEventModule.EVENT_TYPE, [1, 2, 3], type => RewardBubble.CanShow(type) && TailoringClassProgress.CanShow(type));
        // The kinds run from 1 to the Last of the final entry, so that entry must hold the highest
        // kind. If the template is missing, boardViews is null, the test is false for each type,
        // and the items are reported.
        Check("", CostumeDesignEventModule.EVENT_TYPE, Enumerable.Range(1, CostumeDesignEventModule.REWARD_KINDS[^1].Last),
            type => boardViews?.FindChildByName($"{type}") != null);
        Check("", HalloweenEventDialogV2.EVENT_REWARD_ID, HalloweenEventDialogV2.PROGRESS_REWARD_PERCENTS, RewardBubble.CanShow);
        Check("", "butterflyCollectingEvent", [1, 2, 3, 4], RewardBubble.CanShow);
        Check("", "NonstopEvent", [1, 2, 3], RewardBubble.CanShow);

        var bundles = SeasonCatalogue.EVENT_ITEMS.Values.Concat(HalloweenEventDialog.EVENT_ITMES).Concat(SaintPatrickEventDialog.EVENT_ITMES);
        foreach (var costume in bundles.SelectMany(bundle => bundle.Items).Select(item => item.GetUniqueKey()).Where(key => !LookCheck.IsWearable(key)))
            problems.Found.Add($"A season sells {costume}, which nobody can wear");

        void Check(string id, string eventType, IEnumerable<int> kinds, Func<ServerItemType, bool> canShow)
        {
            foreach (var reward in kinds.Select(kind => Find(id, eventType, kind)))
                foreach (var item in reward.ServerItems)
                    problems.At(TABLE, reward.Id!).Expect(canShow(item.Type), $"its event cannot show {item.Type}");
        }

        EventRewardDB.Item Find(string id, string eventType, int kind)
        {
            // A missing reward is told by its null Id, not by a null result, so the caller can go
            // on to read its items.
            var reward = EventRewardDB.Get(id, eventType, kind);
            if (reward.Id == null) problems.Found.Add($"{TABLE}: {eventType} {id} has no reward of kind {kind}");
            return reward;
        }
    }
}
