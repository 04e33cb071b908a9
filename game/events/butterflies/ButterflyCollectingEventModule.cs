namespace Varnok;

/// <summary>
/// The butterfly hunt. Butterflies used in won main stages count; ten bring endless lives for a while and a place in the ranking,
/// whose best ten get a gift at the end. All of it is kept in the stash.
/// </summary>
public partial class ButterflyCollectingEventModule : Module
{
    /// <summary>The id of the player's row.</summary>
    public const string USER_ID = "{User}";
    public const int ENTER_RANKING_COUNT = 10;

    /// <summary>The type of its rows in the calendar.</summary>
    public const string EVENT_TYPE = "ButterflyCollectingEvent";

    /// <summary>Its name in the table of rewards.</summary>
    public const string EVENT_ID = "butterflyCollectingEvent";

    /// <summary>The ranks from this one on share a reward.</summary>
    public const int LAST_REWARD_KIND = 4;

    const int LAST_REWARDED_RANK = 10;
    const string ID_KEY = EVENT_TYPE + "_EventId", BEGIN_KEY = EVENT_TYPE + "_BeginDate", END_KEY = EVENT_TYPE + "_EndDate";
    const string COLLECTED_KEY = EVENT_TYPE + "_CollectedCount", CHECKED_KEY = EVENT_TYPE + "_LastCheckedCount";
    const string FRIENDS_KEY = "ButterflyCollectingEventRanking_FriendRankingCache";

    static readonly TimeSpan enterReward = TimeSpan.FromMinutes(30);

    [Injection] readonly TimeModule timeModule = null!;
    [Injection] readonly EventScheduleModule eventScheduleModule = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;
    readonly StateChanged stateChangedMsg = new();

    /// <summary>Enter: on the way to the first ten. Reward and Ended: the time is over, with a gift to fetch or without.</summary>
    public enum State { None, Enter, Ranking, Reward, Ended }

    public class StateChanged : MessageBase;

    /// <summary>Adds the butterflies of a won main stage to the hunt; false when none is on.</summary>
    public class AddButterflyQuery : QueryBase
    {
        public int Count;
    }

    /// <summary>Begins a hunt, tells its news or concludes it; succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        /// <summary>The player has clicked for it: it shows without news, too.</summary>
        public bool Manual;

        /// <summary>Only concludes a hunt whose time is over.</summary>
        public bool FinishOnly;
    }

    public string EventId { get => StashStorage.GetString(ID_KEY, "") ?? ""; private set => StashStorage.SetString(ID_KEY, value); }
    public DateTime EventBeginDateUtc { get => StashStorage.GetDateTime(BEGIN_KEY, default); private set => StashStorage.SetDateTime(BEGIN_KEY, value); }
    public DateTime EventEndDateUtc { get => StashStorage.GetDateTime(END_KEY, default); private set => StashStorage.SetDateTime(END_KEY, value); }
    public int CollectedCount { get => StashStorage.GetInt(COLLECTED_KEY, 0); private set => StashStorage.SetInt(COLLECTED_KEY, value); }

    /// <summary>The count that the player saw last; the next dialog shows the way from there.</summary>
    public int LastCheckedCount { get => StashStorage.GetInt(CHECKED_KEY, 0); private set => StashStorage.SetInt(CHECKED_KEY, value); }

    /// <summary>A hunt has begun and is not concluded yet; its time may be over.</summary>
    public bool IsEventActivated =>
        StashStorage.StringKeys.ContainsKey(ID_KEY) && StashStorage.LongKeys.ContainsKey(BEGIN_KEY) && StashStorage.LongKeys.ContainsKey(END_KEY);

    /// <summary>Negative after the end.</summary>
    public TimeSpan RemainTime => EventEndDateUtc - timeModule.UniversalTime;
    public bool IsExistReward => EventRanking.IsExist(USER_ID) && IsRewarded(EventRanking.Get(USER_ID).Rank);

    bool HasTakenPart => CollectedCount >= ENTER_RANKING_COUNT;

    public static bool IsRewarded(int rank) => rank is >= 1 and <= LAST_REWARDED_RANK;

    public static EventRewardDB.Item? GetRewardData(int rank) =>
        IsRewarded(rank) ? EventRewardDB.Get(EVENT_ID, EVENT_ID, Math.Min(rank, LAST_REWARD_KIND)) : null;

    public bool IsEventInProgress() => IsEventActivated && EventBeginDateUtc <= timeModule.UniversalTime && RemainTime > TimeSpan.Zero;

    public State GetEventState()
    {
        if (!IsEventActivated) return State.None;
        if (IsEventInProgress()) return LastCheckedCount < ENTER_RANKING_COUNT ? State.Enter : State.Ranking;
        return IsExistReward ? State.Reward : State.Ended;
    }

    /// <summary>Whether there is a hunt; starts the one of the calendar if that is due.</summary>
    public bool CheckEvent()
    {
        if (!timeModule.IsInitialized || !EventManagerModule.IsRegularEventsEnable()) return false;
        if (IsEventActivated) return true;
        if (eventScheduleModule.GetActiveEvent(EVENT_TYPE) is not { Id: { } id } row) return false;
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

    /// <summary>Forgets a hunt that is over, unless the player was in its ranking: that one is concluded at the next arrival.</summary>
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
        // This saves the stash at once.
        EventRanking.Clear();
        BasicStorage.LastButterflyCollectingEventDialogDisplayedTime = DateTime.MinValue;
        StorageModule.Save<BasicStorage>();
    }

    void SetCollectedCount(int count)
    {
        CollectedCount = count;
        StorageModule.SaveNow<StashStorage>();
        stateChangedMsg.Dispatch();
        syncReportModule.ReportButterflyCatched(EventId, count);
    }

    /// <summary>The player has seen the count. The first ten are paid in the same step, and so only once.</summary>
    void MarkCountAsSeen()
    {
        using var together = StorageModule.SaveTogether();
        if (HasTakenPart && LastCheckedCount < ENTER_RANKING_COUNT) Heart.AddInifiniteTime(enterReward);
        LastCheckedCount = CollectedCount;
        StorageModule.SaveNow<StashStorage>();
    }

    [Handler]
    bool Handler(AddButterflyQuery query)
    {
        if (!IsEventInProgress()) return false;
        SetCollectedCount(CollectedCount + query.Count);
        return true;
    }
}
