using System.Collections;

namespace Varnok;

/// <summary>
/// The tailor class, an event where the 2nd, 6th and 12th win each earn a reward, after which it starts again. The player joins it at an
/// arrival in town, and is told at another one that it is over.
/// </summary>
public partial class TailorClassEventModule : Module
{
    public const string EVENT_TYPE = "tailorClassEvent";
    public const int WINS_OF_CYCLE = 12, REWARD_COUNT = 3;

    const string ID = "TAILOR_CLASS_EVENT_ID", SEQUENCE = "TAILOR_CLASS_EVENT_SEQUENCE", WIN_COUNT = "TAILOR_CLASS_WIN_COUNT";

    static readonly int[] rewardWins = [2, 6, WINS_OF_CYCLE];

    [Injection] readonly EventScheduleModule eventScheduleModule = null!;
    EventInfoRowV2? eventInfo;

    /// <summary>Sent when the player has joined a class.</summary>
    public class Begin : MessageBase;

    /// <summary>Sent when the player has left the class.</summary>
    public class End : MessageBase;

    /// <summary>Sent when the town's button notices that the time is over.</summary>
    public class Expired : MessageBase;

    /// <summary>The ID of the class that the player has joined; empty without one.</summary>
    public string TailorClassEventId { get => StashStorage.GetString(ID, "") ?? ""; private set => StashStorage.SetString(ID, value); }

    /// <summary>How many times the player has earned all rewards of this class.</summary>
    public int TailorClassEventSequence { get => StashStorage.GetInt(SEQUENCE, 0); private set => StashStorage.SetInt(SEQUENCE, value); }
    public int TailorClassWinCount { get => StashStorage.GetInt(WIN_COUNT, 0); set => StashStorage.SetInt(WIN_COUNT, value); }

    /// <summary>Whether this is one of the two classes about flowers, which have their own pictures.</summary>
    public bool IsFlowerClass => TailorClassEventId is "tailorClassEvent021" or "tailorClassEvent023";

    /// <summary>Whether the stage that was just won has counted for the class.</summary>
    public bool IsEventProceed { get; private set; }
    public bool IsEventOnCurrentStage { get; private set; }

    /// <summary>The reward for the stage that was just won, without costumes already owned; it has no ID if there was none.</summary>
    public EventRewardDB.Item LastRewardItem { get; private set; } = new();

    /// <summary>The picture of the costume that the next win earns; null if none. Drawn in the town, as a stage can't draw it.</summary>
    public Sprite? NextRewardSprite { get; private set; }

    bool HasJoined => TailorClassEventId.Length > 0;
    bool IsRowActive => eventInfo != null && eventScheduleModule.IsActiveEvent(eventInfo);

    /// <param name="index">The number of the reward, from 1.</param>
    public static int RewardIndexToWinCount(int index) => rewardWins.ElementAtOrDefault(index - 1);

    /// <summary>Returns the number of the reward earned that many wins ago, or by the next win with -1; 0 when there is none.</summary>
    public int WinCountToRewardIndex(int adjust) => Array.IndexOf(rewardWins, TailorClassWinCount - adjust) + 1;

    /// <summary>Whether the player is in a class. Ends one whose time is over.</summary>
    public bool IsEventOn() => EventManagerModule.IsRegularEventsEnable() && IsStillJoined();

    public TimeSpan GetRemainTime() => eventInfo?.GetRemainTimeFromClock(TimeModule.Now()) ?? TimeSpan.Zero;

    /// <summary>Returns the time left as text; empty without a class.</summary>
    public string GetCurrentEventRemainTime() => IsStillJoined() ? EventTimer.Format(GetRemainTime()) : "";

    public bool IsRewarded() => !string.IsNullOrEmpty(LastRewardItem.Id);
    public void SetEventOn() => IsEventOnCurrentStage = true;

    public void AddWinCount()
    {
        if (!IsEventOn()) return;
        // If the player hasn't been in town since the last reward, the next cycle hasn't begun yet.
        BeginCycleIfDue();
        IsEventProceed = true;
        TailorClassWinCount++;
        if (WinCountToRewardIndex(0) is > 0 and var kind)
            LastRewardItem = EventRewards.Grant($"{TailorClassEventId}_{kind + REWARD_COUNT * TailorClassEventSequence}", RewardOf(kind));
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Ends a class that is over, and joins the current one. True when the player has to be told about the end.</summary>
    public bool UpdateEvent(bool finishOnly)
    {
        if (IsRowActive && eventInfo!.Id == TailorClassEventId)
        {
            BeginCycleIfDue();
            return false;
        }
        if (HasJoined) Reset();
        if (!string.IsNullOrEmpty(BasicStorage.LastTailorClassEventId) && (finishOnly || !IsRowActive))
        {
            RememberClass("");
            return true;
        }
        if (finishOnly || !IsRowActive || !EventManagerModule.IsRegularEventsEnable()) return false;
        TailorClassEventId = eventInfo!.Id ?? "";
        StorageModule.SaveNow<StashStorage>();
        RememberClass(TailorClassEventId);
        new Begin().Dispatch();
        return false;
    }

    public override void OnUnregistering() => ForgetNextRewardSprite();

    [DevCommand("Varnok", "옷감 이벤트 개시")]
    public IEnumerator StartTailorEventDevCommand()
    {
        var now = TimeModule.Now();
        eventInfo = new() { Id = "test", Type = EVENT_TYPE, Begin = now, End = now.AddDays(1), Active = true, IsClockTime = true };
        UpdateEvent(finishOnly: false);
        return NoticePopup(fromProgress: false);
    }

    [DevCommand("Varnok", "옷감이벤트 카운트수정")]
    public IEnumerator SetCurrentEventCount()
    {
        yield return DevQuestion.Ask(
            "옷감이벤트 카운트", "변경 카운트", input => TailorClassWinCount = Math.Clamp(StringConv.ToInt(input, 0), 0, WINS_OF_CYCLE));
        yield return FindNextRewardSprite();
    }

    /// <summary>Remembers the class that the player has joined, until they have been told that it is over.</summary>
    static void RememberClass(string id)
    {
        BasicStorage.LastTailorClassEventId = id;
        StorageModule.SaveNow<BasicStorage>();
    }

    EventRewardDB.Item RewardOf(int kind) => EventRewardDB.Get(TailorClassEventId, EVENT_TYPE, kind);

    bool IsStillJoined()
    {
        if (HasJoined && !(IsRowActive && eventInfo!.Id == TailorClassEventId)) Reset();
        return HasJoined;
    }

    void BeginCycleIfDue()
    {
        if (TailorClassWinCount < WINS_OF_CYCLE) return;
        TailorClassEventSequence++;
        TailorClassWinCount = 0;
    }

    void Reset()
    {
        TailorClassEventId = "";
        TailorClassEventSequence = TailorClassWinCount = 0;
        BasicStorage.TailorClassPopupShown = false;
        StorageModule.Save<BasicStorage>();
        new End().Dispatch();
    }

    IEnumerator FindNextRewardSprite()
    {
        ForgetNextRewardSprite();
        if (!HasJoined || WinCountToRewardIndex(-1) is not (> 0 and var kind) || EventRewards.NewCostumes(RewardOf(kind)) is not [var costume, ..]) yield break;
        var request = new CostumeThumbnailModule.ThumbnailRequest { Item = costume, Rerendering = true, WithoutCaching = true };
        yield return WaitFor.Reply(request);
        if (request.Success) NextRewardSprite = request.Sprite;
    }

    void ForgetNextRewardSprite()
    {
        if (NextRewardSprite) EngineObject.Destroy(NextRewardSprite.Texture);
        NextRewardSprite = null;
    }

    [Handler] void Handler(EventScheduleModule.EventInfoUpdated msg) => eventInfo = eventScheduleModule.GetActiveEvent(EVENT_TYPE);

    /// <summary>Ends the class. The next arrival in town tells the player about it.</summary>
    [Handler] void Handler(Expired msg) => IsStillJoined();

    [Handler]
    void Handler(StageDirectorModule.StageEntered msg)
    {
        IsEventOnCurrentStage = IsEventProceed = false;
        LastRewardItem = new();
    }

    [Handler]
    IEnumerator Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State == AppStateModule.State.Town) yield return FindNextRewardSprite();
    }
}
