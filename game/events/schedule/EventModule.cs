using System.Collections;

namespace Varnok;

/// <summary>
/// An event that runs beside the stages for as long as its row is live. <see cref="EventManagerModule"/> sends the requests, each with
/// the module as its filter; a class of its own says what is saved, and what the player sees at the start, in between and at the end.
/// </summary>
public abstract partial class EventModule : Module
{
    [Injection] protected readonly EventManagerModule eventManager = null!;
    [Injection] protected readonly TimeModule timeModule = null!;

    /// <summary>All that it remembers here goes with the event.</summary>
    protected readonly StashStorageSet storageSet = new();

    public abstract class EventMessageBase : MessageBase
    {
        public EventModule Event = null!;
    }

    public class EventStarted : EventMessageBase;
    public class EventFinished : EventMessageBase;

    /// <summary>The module has found an event in its save.</summary>
    public class EventRestored : EventMessageBase;

    /// <summary>Offers a row; succeeds when the module has taken and introduced it.</summary>
    public class EventStartRequest : SuccessRequestBase
    {
        public EventInfoRowV2 EventInfo = null!;
    }

    public class EventFinishRequest : SuccessRequestBase;

    /// <summary>Asks for the event's dialog, which shows when there is news.</summary>
    public class DisplayDialogRequest : RequestBase
    {
        /// <summary>The player has clicked for it: it shows without news, too.</summary>
        public bool Manual;
    }

    /// <summary>None without an event.</summary>
    public string? EventId { get; private set; }

    /// <summary>None when the row is no longer live.</summary>
    public EventInfoRowV2? EventInfo { get; private set; }

    /// <summary>Negative once the end has passed.</summary>
    public TimeSpan RemainTime => EventInfo?.GetRemainTimeFromClock(timeModule.ClockTime) ?? TimeSpan.Zero;
    public bool IsEventInProgress => RemainTime > TimeSpan.Zero;

    protected bool HasEvent => !string.IsNullOrEmpty(EventId);

    /// <summary>The player has seen an event of this kind introduced: a flag of the basic save.</summary>
    protected abstract ref bool IsKnown { get; }

    /// <summary>The type of its rows; its keys in the stash begin with it.</summary>
    protected abstract string EventType { get; }

    public override void OnRegistered()
    {
        RestoreEvent();
        if (HasEvent) new EventRestored { Event = this }.Dispatch();
    }

    /// <summary>A dialog that is still leaving asks for the time.</summary>
    public override void OnUnregistering() => EventInfo = null;

    public void BackupEvent()
    {
        if (HasEvent) storageSet.SetString(EventType + "Id", EventId);
        WriteProgress();
        storageSet.SaveNow();
    }

    public void RestoreEvent()
    {
        EventId = storageSet.GetString(EventType + "Id", null);
        EventInfo = eventManager.GetEventInfo(EventId);
        ReadProgress();
    }

    protected abstract void ReadProgress();
    protected abstract void WriteProgress();

    /// <summary>Sets the progress with which an event begins.</summary>
    protected abstract void ResetProgress();

    protected virtual bool CanStart() => true;

    /// <summary>Pays what the player has earned and not received, before the event is forgotten.</summary>
    protected virtual void SettleUp() { }

    protected abstract IEnumerator Introduce();
    protected abstract IEnumerator Display(bool manual);
    protected abstract IEnumerator SayGoodbye();

    /// <summary>The host's scene, a longer one when the player meets this event for the first time, and then the event's own dialog.</summary>
    protected IEnumerator PlayIntroduction(string firstCutscene, string laterCutscene, Func<IEnumerator> explain)
    {
        yield return EventNotices.PlayCutscene(IsKnown ? laterCutscene : firstCutscene, this);
        // The town may have ended in the middle of the scene, and there is nowhere for a host to stand then.
        if (GameSystem.FindModule<UICharacterManager>() == null) yield break;
        IsKnown = true;
        StorageModule.Save<BasicStorage>();
        yield return explain();
    }

    [RequestHandler(Filter.This)]
    IEnumerator Handler(EventStartRequest request)
    {
        var isTaken = !HasEvent && request.EventInfo.Type == EventType && EventManagerModule.IsRegularEventsEnable() && CanStart();
        if (isTaken)
        {
            EventId = request.EventInfo.Id;
            EventInfo = request.EventInfo;
            ResetProgress();
            BackupEvent();
            new EventStarted { Event = this }.Dispatch();
            yield return Introduce();
        }
        request.ReplyResult(isTaken);
    }

    [RequestHandler(Filter.This)]
    IEnumerator Handler(EventFinishRequest request)
    {
        using (StorageModule.SaveTogether())
        {
            SettleUp();
            storageSet.RemoveAll(clearKeys: true);
            storageSet.SaveNow();
        }
        RestoreEvent();
        yield return SayGoodbye();
        new EventFinished { Event = this }.Dispatch();
        request.ReplyResult(success: true);
    }

    [RequestHandler(Filter.This)]
    IEnumerator Handler(DisplayDialogRequest request)
    {
        // The game may have ended in the middle of the introduction.
        yield return request.Manual || IsKnown ? Display(request.Manual) : Introduce();
        request.Reply();
    }

    [Handler] void Handler(EventManagerModule.EventInfoUpdated msg) => EventInfo = eventManager.GetEventInfo(EventId);
}
