using System.Collections;

namespace Varnok;

/// <summary>Runs the <see cref="EventModule"/>s: at each arrival in town, it ends, starts or shows those that are due.</summary>
public partial class EventManagerModule : Module
{
    const int FIRST_DAY_STAGE = 25, LATER_STAGE = 22;

    [Injection] readonly TimeModule timeModule = null!;

    /// <summary>The events whose time is now. Those that a developer has set come first, and then the server's.</summary>
    readonly List<EventInfoRowV2> eventInfos = [];
    readonly Dictionary<string, EventInfoRowV2> eventDic = [];
    readonly List<EventModule> activeEvents = [];
    readonly EventInfoUpdated eventInfoUpdatedMsg = new();

    public class EventInfoUpdated : MessageBase;

    /// <summary>Starts and ends the events that are due, each with its pop-up.</summary>
    public class DisplayEventPopupRequest : SuccessRequestBase;

    /// <summary>Whether the player takes part in regular events. On the first day this needs a few more stages.</summary>
    public static bool IsRegularEventsEnable() => GameSystem.FindModule<ServerModule>() is { } server
        && Level.IsCleared(LATER_STAGE) && (Level.IsCleared(FIRST_DAY_STAGE) || server.UserCreatedTimeUtc.Date != TimeModule.UtcNow().Date);

    /// <summary>Returns a current event by its ID; null when there is none.</summary>
    public EventInfoRowV2? GetEventInfo(string? eventId) => eventDic.GetValueOrDefault(eventId ?? "");

    /// <summary>Returns the module of this class if it has an event, including the butterfly hunt; null otherwise.</summary>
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
        // If two events have the same ID, only the first one counts.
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

        // A module whose event has just ended starts the next one only at the next arrival.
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
