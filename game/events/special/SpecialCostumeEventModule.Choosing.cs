namespace Varnok;

// Which costume a player tries for next.
public partial class SpecialCostumeEventModule
{
    List<EventInfoRowV2> eventInfos = [];

    /// <summary>The rows to choose from, in their order.</summary>
    public void ApplyEventInfo(List<EventInfoRowV2> list) => eventInfos = list;

    static string RewardIdOf(EventInfoRowV2 row) => new KeyValueLine(row.ArgsForClient).GetString("rewardId", row.Id)!;

    /// <summary>First one that is new and of which nothing is owned, then any new one, at last the one that was missed longest ago.</summary>
    EventInfoRowV2? ChooseNextEvent()
    {
        var received = ReceivedEventIds;
        var unwon = eventInfos.FindAll(row => !string.IsNullOrEmpty(row.Id) && FindEventReward(row.Id).CostumeItems.Count > 0 && Missing(row) > 0);
        var untried = unwon.FindAll(row => !received.Contains(row.Id));
        return untried.Find(row => Missing(row) == FindEventReward(RewardIdOf(row)).CostumeItems.Count)
            ?? untried.FirstOrDefault()
            ?? unwon.MinBy(row => Array.IndexOf(received, row.Id));

        static int Missing(EventInfoRowV2 row) => EventRewards.NewCostumes(FindEventReward(RewardIdOf(row))).Count;
    }
}
