namespace Varnok;

/// <summary>Watches the server's schedule: tells when events begin and end, and which one of a type is on.</summary>
public class EventScheduleModule : Module
{
    const int SEASON_COINS = 10, SEASON_COINS_FOR_DIFFICULT = 20;

    [Injection] readonly TimeModule timeModule = null!;
    readonly List<string> runningEventIds = [];
    bool isInitialized;

    /// <summary>Sent when an event begins, but not for those that were on at the first login.</summary>
    public class EventStarted : MessageBase
    {
        public string EventId = "";
    }

    /// <summary>Sent when an event's time is over, or the server no longer lists it.</summary>
    public class EventEnded : MessageBase
    {
        public string EventId = "";
    }

    /// <summary>Sent when the server has told the current schedule.</summary>
    public class EventInfoUpdated : MessageBase;

    public bool IsActiveEvent(EventInfoRowV2 eventInfo) => eventInfo.IsBetweenPeriodFromClock(timeModule.ClockTime);

    /// <summary>Returns the event of this type that is on; null when there is none. The first one in the schedule counts.</summary>
    public EventInfoRowV2? GetActiveEvent(string eventType)
    {
        foreach (var row in SyncResources.Events)
            if (row.Type == eventType && IsActiveEvent(row))
                return row;
        return null;
    }

    /// <summary>Returns all events of this type that are on, beginning with the one that started first.</summary>
    public List<EventInfoRowV2> GetActiveEvents(string eventType) =>
        [.. SyncResources.Events.Where(row => row.Type == eventType && IsActiveEvent(row)).OrderBy(row => row.Begin)];

    /// <summary>Returns the season coins for winning this stage.</summary>
    public int GetStageRewardSeasonCoin(StagePlayInfo playInfo)
    {
        if (!Level.IsReached(LimitedCostumeMenu.AUTO_POP_UP_LEVEL) || GetActiveEvent(LimitedCostumeMenu.EVENT_TYPE) == null) return 0;
        return playInfo.Kind switch
        {
            StageKind.Main when playInfo.IsDifficultStage() => SEASON_COINS_FOR_DIFFICULT,
            StageKind.Main or StageKind.Repeat => SEASON_COINS,
            _ => 0,
        };
    }

    public override void Update()
    {
        if (isInitialized) UpdateRunningEvent(silent: false);
    }

    void UpdateRunningEvent(bool silent)
    {
        var now = timeModule.ClockTime;
        foreach (var row in SyncResources.Events)
        {
            if (row.Id is not { } id) continue;
            var (isRunning, isActive) = (runningEventIds.Contains(id), row.IsBetweenPeriodFromClock(now));
            if (!isRunning && isActive) ProcessEventStart(id, silent);
            else if (isRunning && !isActive && !IsAnyRowActive(id, now)) ProcessEventEnd(id, silent);
        }
    }

    /// <summary>Whether any event with this ID is on. Otherwise two with the same ID would start and end in every frame.</summary>
    static bool IsAnyRowActive(string id, DateTime now)
    {
        foreach (var row in SyncResources.Events)
            if (row.Id == id && row.IsBetweenPeriodFromClock(now))
                return true;
        return false;
    }

    void ProcessEventStart(string id, bool silent)
    {
        runningEventIds.Add(id);
        if (!silent) new EventStarted { EventId = id }.Dispatch();
    }

    void ProcessEventEnd(string id, bool silent)
    {
        runningEventIds.Remove(id);
        if (!silent) new EventEnded { EventId = id }.Dispatch();
    }

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        if (!isInitialized) UpdateRunningEvent(silent: true);
        isInitialized = true;
        TakeOver();
    }

    /// <summary>Also tells when the server hasn't answered, as an arrival in the town waits for it.</summary>
    [ReplyHandler] void Handler(SyncReportModule.UpdateShopItemsReq reply) => TakeOver();

    /// <summary>Ends the events that the server no longer lists, and tells of the new schedule.</summary>
    void TakeOver()
    {
        foreach (var id in Enumerable.Reverse(runningEventIds).ToArray())
            if (!SyncResources.Events.Exists(row => row.Id == id))
                ProcessEventEnd(id, silent: false);
        new EventInfoUpdated().Dispatch();
    }
}
