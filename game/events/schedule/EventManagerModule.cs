using System.Collections;

namespace Varnok;

/// <summary>
/// Drives the <see cref="EventModule"/>s. At each arrival in the town it ends those whose time is over, offers every live row to
/// the others, and lets those that go on tell their news.
/// </summary>
public partial class EventManagerModule : Module
{
    const int FIRST_DAY_STAGE = 25, LATER_STAGE = 22;

    [Injection] readonly TimeModule timeModule = null!;

    /// <summary>The rows that are live: a developer's first, then the server's.</summary>
    readonly List<EventInfoRowV2> eventInfos = [];
    readonly Dictionary<string, EventInfoRowV2> eventDic = [];
    readonly List<EventModule> activeEvents = [];
    readonly EventInfoUpdated eventInfoUpdatedMsg = new();

    /// <summary>The live rows were looked at anew.</summary>
    public class EventInfoUpdated : MessageBase;

    /// <summary>Starts and ends the events that are due, each with its pop-up.</summary>
    public class DisplayEventPopupRequest : SuccessRequestBase;

    /// <summary>A new player is left in peace a little longer on the account's first day.</summary>
    public static bool IsRegularEventsEnable() => GameSystem.FindModule<ServerModule>() is { } server
        && Level.IsCleared(LATER_STAGE) && (Level.IsCleared(FIRST_DAY_STAGE) || server.UserCreatedTimeUtc.Date != TimeModule.UtcNow().Date);

    /// <summary>None unless the row is live.</summary>
    public EventInfoRowV2? GetEventInfo(string? eventId) => eventDic.GetValueOrDefault(eventId ?? "");

    /// <summary>The module of that class while it has an event; the butterfly hunt counts as one.</summary>
    public T? GetActiveEvent<T>() where T : Module => GameSystem.FindModule<ButterflyCollectingEventModule>() is { IsEventActivated: true } and T hunt
        ? hunt
        : activeEvents.OfType<T>().FirstOrDefault();

    public void UpdateEvents(List<EventInfoRowV2>? source)
    {
        var overrides = BasicStorage.OverrideEvents;
        if (overrides.RemoveAll(row => !IsLive(row)) > 0) StorageModule.SaveNow<BasicStorage>();
        eventInfos.Clear();
        eventInfos.AddRange(overrides);
        eventInfos.AddRange((source ?? []).Where(row => IsLive(row) && !overrides.Exists(other => other.Type == row.Type)));
        eventDic.Clear();
        // Of two rows with one id the first stays.
        eventInfos.RemoveAll(row => string.IsNullOrEmpty(row.Id) || !eventDic.TryAdd(row.Id, row));
        eventInfoUpdatedMsg.Dispatch();
    }

    public override void OnUnregistering() => Clear();

    bool IsLive(EventInfoRowV2 row) => row.IsBetweenPeriodFromClock(timeModule.ClockTime);

    void Clear()
    {
        eventInfos.Clear();
        eventDic.Clear();
        activeEvents.Clear();
    }

    IEnumerator FinishEvents(List<EventModule> finished)
    {
        foreach (var module in activeEvents.FindAll(module => !module.IsEventInProgress))
        {
            var request = new EventModule.EventFinishRequest();
            yield return WaitFor.Reply(request, module);
            if (request.Success) finished.Add(module);
        }
        activeEvents.RemoveAll(finished.Contains);
    }

    IEnumerator Offer(EventInfoRowV2 row, List<EventModule> modules, List<EventModule> started)
    {
        var request = new EventModule.EventStartRequest { EventInfo = row };
        foreach (var module in modules)
        {
            yield return WaitFor.Reply(request, module);
            if (!request.Success) continue;
            if (!activeEvents.Contains(module)) activeEvents.Add(module);
            started.Add(module);
            yield break;
        }
    }

    [RequestHandler]
    IEnumerator Handler(DisplayEventPopupRequest request)
    {
        UpdateEvents(SyncResources.Events);
        List<EventModule> finished = [], started = [], modules = [];
        yield return FinishEvents(finished);

        // Who has just said goodbye begins the next event at the next arrival.
        GameSystem.ModuleManager.Gather(modules);
        modules.RemoveAll(finished.Contains);
        foreach (var row in eventInfos.ToArray()) yield return Offer(row, modules, started);

        foreach (var module in activeEvents.Except(started).ToArray()) yield return WaitFor.Reply(new EventModule.DisplayDialogRequest(), module);
        request.Reply();
    }

    [ReplyHandler]
    void Handler(SyncReqV3 reply)
    {
        if (reply.Success) UpdateEvents(reply.EventInfos);
    }

    [Handler] void Handler(EventModule.EventRestored msg) => activeEvents.Add(msg.Event);

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State == AppStateModule.State.Title) Clear();
    }
}
