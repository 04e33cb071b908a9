namespace Varnok;

/// <summary>
/// The butterfly hunt, an event that counts the butterflies used in won main stages. Ten give unlimited lives for a while and a place in
/// the ranking, whose best ten get a reward at the end. Everything is saved in the stash.
/// </summary>
public partial class ButterflyCollectingEventModule : Module
{
    /// <summary>The ID of the player's row in the ranking.</summary>
    public const string USER_ID = "{User}";
    public const int ENTER_RANKING_COUNT = 10;

    /// <summary>The type of this event in the server's schedule.</summary>
    public const string EVENT_TYPE = "ButterflyCollectingEvent";

    /// <summary>The event's name in the table of rewards.</summary>
    public const string EVENT_ID = "butterflyCollectingEvent";

    /// <summary>All ranks from this one on get the same reward.</summary>
    public const int LAST_REWARD_KIND = 4;

    const int LAST_REWARDED_RANK = 10;
    const string ID_KEY = EVENT_TYPE + "_EventId", BEGIN_KEY = EVENT_TYPE + "_BeginDate", END_KEY = EVENT_TYPE + "_EndDate";
    const string COLLECTED_KEY = EVENT_TYPE + "_CollectedCount", CHECKED_KEY = EVENT_TYPE + "_LastCheckedCount";
    const string FRIENDS_KEY = "ButterflyCollectingEventRanking_FriendRankingCache";

    static readonly TimeSpan enterReward = TimeSpan.FromMinutes(30);

    [Injection] readonly TimeModule timeModule = null!;
    [Injection] readonly EventScheduleModule eventScheduleModule = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;
    [Injection] readonly StageProgressModule stageProgressModule = null!;
    readonly StateChanged stateChangedMsg = new();

    /// <summary>Enter: up to the first ten butterflies. Reward and Ended: the time is over, with or without a reward to collect.</summary>
    public enum State { None, Enter, Ranking, Reward, Ended }

    public class StateChanged : MessageBase;

    /// <summary>Adds the butterflies of a won main stage to the hunt; false when there is none.</summary>
    public class AddButterflyQuery : QueryBase
    {
        public int Count;

        /// <summary>Whether the same win adds to them at its end. Only then the server is told.</summary>
        public bool AreMoreComing;
    }

    /// <summary>Shows what is new in the hunt: its beginning, progress or end. Succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        /// <summary>Whether the player has asked for the dialog, which then opens even without news.</summary>
        public bool Manual;

        /// <summary>Whether only a hunt whose time is over is shown.</summary>
        public bool FinishOnly;
    }

    public string EventId { get => StashStorage.GetString(ID_KEY, "") ?? ""; private set => StashStorage.SetString(ID_KEY, value); }
    public DateTime EventBeginDateUtc { get => StashStorage.GetDateTime(BEGIN_KEY, default); private set => StashStorage.SetDateTime(BEGIN_KEY, value); }
    public DateTime EventEndDateUtc { get => StashStorage.GetDateTime(END_KEY, default); private set => StashStorage.SetDateTime(END_KEY, value); }
    public int CollectedCount { get => StashStorage.GetInt(COLLECTED_KEY, 0); private set => StashStorage.SetInt(COLLECTED_KEY, value); }

    /// <summary>The count that was last shown to the player. The next dialog animates the progress since then.</summary>
    public int LastCheckedCount { get => StashStorage.GetInt(CHECKED_KEY, 0); private set => StashStorage.SetInt(CHECKED_KEY, value); }

    /// <summary>Whether there is a hunt whose end hasn't been shown yet, even if its time is over.</summary>
    public bool IsEventActivated =>
        StashStorage.StringKeys.ContainsKey(ID_KEY) && StashStorage.LongKeys.ContainsKey(BEGIN_KEY) && StashStorage.LongKeys.ContainsKey(END_KEY);

    /// <summary>The time until the hunt ends; negative after that.</summary>
    public TimeSpan RemainTime => EventEndDateUtc - timeModule.UniversalTime;
    public bool IsExistReward => EventRanking.IsExist(USER_ID) && IsRewarded(EventRanking.Get(USER_ID).Rank);

    bool HasTakenPart => CollectedCount >= ENTER_RANKING_COUNT;

    /// <summary>Whether the hunt has ended, which it also does for a player who has too few butterflies and no main stage left.</summary>
    bool IsOver => IsEventActivated && (!IsEventInProgress() || !HasTakenPart && stageProgressModule.AreMainStagesCleared);

    public static bool IsRewarded(int rank) => rank is >= 1 and <= LAST_REWARDED_RANK;

    public static EventRewardDB.Item? GetRewardData(int rank) =>
        IsRewarded(rank) ? EventRewardDB.Get(EVENT_ID, EVENT_ID, Math.Min(rank, LAST_REWARD_KIND)) : null;

    public bool IsEventInProgress() => IsEventActivated && EventBeginDateUtc <= timeModule.UniversalTime && RemainTime > TimeSpan.Zero;

    public State GetEventState()
    {
        if (!IsEventActivated) return State.None;
        if (!IsOver) return LastCheckedCount < ENTER_RANKING_COUNT ? State.Enter : State.Ranking;
        return IsExistReward ? State.Reward : State.Ended;
    }

    /// <summary>Returns whether there is a hunt, and starts one if the server's schedule says so.</summary>
    public bool CheckEvent()
    {
        if (!timeModule.IsInitialized || !EventManagerModule.IsRegularEventsEnable()) return false;
        if (IsEventActivated) return true;
        if (stageProgressModule.AreMainStagesCleared) return false;
        // In another time zone, the schedule may still list a hunt whose saved end has come.
        if (eventScheduleModule.GetActiveEvent(EVENT_TYPE) is not { Id: { } id } row || id == BasicStorage.LastCutscenePlayedButterflyCollectingEventId)
            return false;
        StartEvent(id, row.UtcBegin, row.UtcEnd);
        return true;
    }

    public void StartEvent(string eventId, DateTime beginUtc, DateTime endUtc)
    {
        EventId = eventId;
        EventBeginDateUtc = beginUtc;
        EventEndDateUtc = endUtc;
        CollectedCount = LastCheckedCount = 0;
        StorageModule.SaveNow<StashStorage>();
        stateChangedMsg.Dispatch();
    }

    /// <summary>Deletes a hunt that is over. If the player is in the ranking, the next arrival in town shows the end instead.</summary>
    public void TryClearEvent()
    {
        if (!IsEventActivated || IsEventInProgress() || HasTakenPart) return;
        ClearEventData();
        stateChangedMsg.Dispatch();
    }

    public void ClearEventData()
    {
        StashStorage.RemoveString(ID_KEY);
        StashStorage.RemoveString(FRIENDS_KEY);
        StashStorage.RemoveTime(BEGIN_KEY);
        StashStorage.RemoveTime(END_KEY);
        StashStorage.RemoveInt(COLLECTED_KEY);
        StashStorage.RemoveInt(CHECKED_KEY);
        friendRanking.Clear();
        // This also saves the stash.
        EventRanking.Clear();
        BasicStorage.LastButterflyCollectingEventDialogDisplayedTime = DateTime.MinValue;
        StorageModule.Save<BasicStorage>();
    }

    void SetCollectedCount(int count, bool isReported = true)
    {
        CollectedCount = count;
        StorageModule.SaveNow<StashStorage>();
        stateChangedMsg.Dispatch();
        if (isReported) syncReportModule.ReportButterflyCatched(EventId, count);
    }

    /// <summary>Remembers that the player has seen the count. The reward for the first ten is saved with it, so it is paid once.</summary>
    void MarkCountAsSeen()
    {
        if (HasTakenPart && LastCheckedCount < ENTER_RANKING_COUNT) Heart.AddInifiniteTime(enterReward);
        LastCheckedCount = CollectedCount;
        StorageModule.SaveNow<StashStorage>();
    }

    [Handler]
    bool Handler(AddButterflyQuery query)
    {
        if (!IsEventInProgress()) return false;
        SetCollectedCount(CollectedCount + query.Count, isReported: !query.AreMoreComing);
        return true;
    }
}
