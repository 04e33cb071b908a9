using System.Collections;

namespace Varnok;

/// <summary>
/// An event that runs for as long as the server's schedule says. <see cref="EventManagerModule"/> sends each module its requests.
/// Subclasses decide what is saved, and what the player sees at the start, in between and at the end.
/// </summary>
public abstract partial class EventModule : Module
{
    [Injection] protected readonly EventManagerModule eventManager = null!;
    [Injection] protected readonly TimeModule timeModule = null!;

    /// <summary>The event's saved values, which are deleted when it ends.</summary>
    protected readonly StashStorageSet storageSet = new();

    public abstract class EventMessageBase : MessageBase
    {
        public EventModule Event = null!;
    }

    public class EventStarted : EventMessageBase;
    public class EventFinished : EventMessageBase;

    /// <summary>Sent when the module has found an event in the saved data.</summary>
    public class EventRestored : EventMessageBase;

    /// <summary>Offers an event to the module; succeeds when the module has started and introduced it.</summary>
    public class EventStartRequest : SuccessRequestBase
    {
        public EventInfoRowV2 EventInfo = null!;
    }

    public class EventFinishRequest : SuccessRequestBase;

    /// <summary>Asks the module to show the event's dialog if there is news.</summary>
    public class DisplayDialogRequest : RequestBase
    {
        /// <summary>Whether the player has asked for the dialog, which then opens even without news.</summary>
        public bool Manual;
    }

    /// <summary>The ID of the module's event; null without one.</summary>
    public string? EventId { get; private set; }

    /// <summary>The event's entry in the schedule; null when its time is over.</summary>
    public EventInfoRowV2? EventInfo { get; private set; }

    /// <summary>The time until the event ends; 0 or negative after that.</summary>
    public TimeSpan RemainTime => EventInfo?.GetRemainTimeFromClock(timeModule.ClockTime) ?? TimeSpan.Zero;
    public virtual bool IsEventInProgress => RemainTime > TimeSpan.Zero;

    protected bool HasEvent => !string.IsNullOrEmpty(EventId);

    /// <summary>Whether the player has seen the introduction to this kind of event. Saved in the basic storage.</summary>
    protected abstract ref bool IsKnown { get; }

    /// <summary>The type of this event in the schedule. Its keys in the stash begin with it.</summary>
    protected abstract string EventType { get; }

    public override void OnRegistered()
    {
        RestoreEvent();
        if (HasEvent) new EventRestored { Event = this }.Dispatch();
    }

    /// <summary>Clears the entry, because a dialog that is still closing asks for the time left.</summary>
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

    /// <summary>Pays what the player has earned but not received, before the event's data is deleted.</summary>
    protected virtual void SettleUp() { }

    protected abstract IEnumerator Introduce();
    protected abstract IEnumerator Display(bool manual);
    protected abstract IEnumerator SayGoodbye();

    /// <summary>Plays the host's cutscene, which is longer the first time, and then shows the event's dialog.</summary>
    protected IEnumerator PlayIntroduction(string firstCutscene, string laterCutscene, Func<IEnumerator> explain)
    {
        yield return EventNotices.PlayCutscene(IsKnown ? laterCutscene : firstCutscene, this);
        // The player may have left the town during the cutscene, and then there is no place for the dialog's characters.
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
        SettleUp();
        storageSet.RemoveAll(clearKeys: true);
        storageSet.SaveNow();
        RestoreEvent();
        yield return SayGoodbye();
        new EventFinished { Event = this }.Dispatch();
        request.ReplyResult(success: true);
    }

    [RequestHandler(Filter.This)]
    IEnumerator Handler(DisplayDialogRequest request)
    {
        // The introduction comes again if the game was closed while it was shown.
        yield return request.Manual || IsKnown ? Display(request.Manual) : Introduce();
        request.Reply();
    }

    [Handler] void Handler(EventManagerModule.EventInfoUpdated msg) => EventInfo = eventManager.GetEventInfo(EventId);
}
