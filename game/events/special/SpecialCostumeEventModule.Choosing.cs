namespace Varnok;

// The part of the module that chooses which costume the player can win next.
public partial class SpecialCostumeEventModule
{
    List<EventInfoRowV2> eventInfos = [];

    /// <summary>Sets the events to choose from, in order.</summary>
    public void ApplyEventInfo(List<EventInfoRowV2> list) => eventInfos = list;

    static string RewardIdOf(EventInfoRowV2 row) => new KeyValueLine(row.ArgsForClient).GetString("rewardId", row.Id)!;

    /// <summary>Returns the next event: one with only new costumes, else one not played yet, else the one played longest ago.</summary>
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

    /// <summary>Logs events whose reward has costumes that the player already owns, for developers.</summary>
    void LogOwnRewardEvents()
    {
        if (Scouter.IsActive()) return;
        EngineConsole.Info("UpdateOwnRewardEvents");
        foreach (var row in eventInfos)
        {
            var owned = FindEventReward(RewardIdOf(row)).CostumeItems.Count(CostumeStorage.CollectCostumes.Contains);
            if (owned > 0) EngineConsole.Info($"OWN REWARD EVENT {row.Id} = {owned}");
        }
    }

    /// <summary>Logs the events that the player has begun before, for developers.</summary>
    static void LogReceivedEventIds()
    {
        if (Scouter.IsActive()) return;
        EngineConsole.Info("UpdateReceivedEventIds");
        foreach (var id in ReceivedEventIds) EngineConsole.Info("Received Id " + id);
    }

    [Handler]
    void Handler(EventScheduleModule.EventInfoUpdated msg)
    {
        ApplyEventInfo(eventScheduleModule.GetActiveEvents(EVENT_TYPE));
        LogOwnRewardEvents();
        LogReceivedEventIds();
    }

    [Handler] void Handler(WardrobeModule.Collected msg) => LogOwnRewardEvents();
}
