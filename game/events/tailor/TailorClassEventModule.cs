using System.Collections;

namespace Varnok;

/// <summary>
/// The tailor class: the 2nd, 6th and 12th win each earn a reward, and then it begins again. The player joins at an arrival in the town,
/// and is told at another that the class is over.
/// </summary>
public partial class TailorClassEventModule : Module
{
    public const string EVENT_TYPE = "tailorClassEvent";
    public const int WINS_OF_CYCLE = 12, REWARD_COUNT = 3;

    const string ID = "TAILOR_CLASS_EVENT_ID", SEQUENCE = "TAILOR_CLASS_EVENT_SEQUENCE", WIN_COUNT = "TAILOR_CLASS_WIN_COUNT";

    static readonly int[] rewardWins = [2, 6, WINS_OF_CYCLE];

    [Injection] readonly EventScheduleModule eventScheduleModule = null!;
    EventInfoRowV2? eventInfo;

    /// <summary>The player has joined a class.</summary>
    public class Begin : MessageBase;

    /// <summary>The player is in no class any more.</summary>
    public class End : MessageBase;

    /// <summary>The town's button has seen the time run out.</summary>
    public class Expired : MessageBase;

    /// <summary>Of the class that the player has joined; empty without one.</summary>
    public string TailorClassEventId { get => StashStorage.GetString(ID, "") ?? ""; private set => StashStorage.SetString(ID, value); }

    /// <summary>The cycles that were completed in this class.</summary>
    public int TailorClassEventSequence { get => StashStorage.GetInt(SEQUENCE, 0); private set => StashStorage.SetInt(SEQUENCE, value); }
    public int TailorClassWinCount { get => StashStorage.GetInt(WIN_COUNT, 0); set => StashStorage.SetInt(WIN_COUNT, value); }

    /// <summary>Two of the four classes are about flowers, and look it.</summary>
    public bool IsFlowerClass => TailorClassEventId is "tailorClassEvent021" or "tailorClassEvent023";

    /// <summary>The stage just won has counted for the class.</summary>
    public bool IsEventProceed { get; private set; }
    public bool IsEventOnCurrentStage { get; private set; }

    /// <summary>What the stage just won has earned, less the costumes that were owned; it has no id when that is nothing.</summary>
    public EventRewardDB.Item LastRewardItem { get; private set; } = new();

    /// <summary>The thumbnail of the costume that the next win brings: in a stage none can be drawn.</summary>
    public Sprite? NextRewardSprite { get; private set; }

    bool HasJoined => TailorClassEventId.Length > 0;
    bool IsRowActive => eventInfo != null && eventScheduleModule.IsActiveEvent(eventInfo);

    /// <param name="index">The reward, from 1.</param>
    public static int RewardIndexToWinCount(int index) => rewardWins.ElementAtOrDefault(index - 1);

    /// <summary>The reward that is due so many wins ago, from 1; 0 for none. With -1, the one that the next win brings.</summary>
    public int WinCountToRewardIndex(int adjust) => Array.IndexOf(rewardWins, TailorClassWinCount - adjust) + 1;

    /// <summary>Takes the player out of a class that is over.</summary>
    public bool IsEventOn() => EventManagerModule.IsRegularEventsEnable() && IsStillJoined();

    public TimeSpan GetRemainTime() => eventInfo?.GetRemainTimeFromClock(TimeModule.Now()) ?? TimeSpan.Zero;

    /// <summary>Empty outside a class.</summary>
    public string GetCurrentEventRemainTime() => IsStillJoined() ? EventTimer.Format(GetRemainTime()) : "";

    public bool IsRewarded() => !string.IsNullOrEmpty(LastRewardItem.Id);
    public void SetEventOn() => IsEventOnCurrentStage = true;

    public void AddWinCount()
    {
        if (!IsEventOn()) return;
        using var together = StorageModule.SaveTogether();
        // There may have been no arrival since the last reward.
        BeginCycleIfDue();
        IsEventProceed = true;
        TailorClassWinCount++;
        if (WinCountToRewardIndex(0) is > 0 and var kind)
            LastRewardItem = EventRewards.Grant($"{TailorClassEventId}_{kind + REWARD_COUNT * TailorClassEventSequence}", RewardOf(kind));
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Leaves a class that is over, and joins one that is on. True when the end of the last one is to be told now.</summary>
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

    /// <summary>Until its end has been told.</summary>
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

    /// <summary>The goodbye is left to the next arrival.</summary>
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
