namespace Varnok;

/// <summary>
/// Knows which season of the photo studio is on, and the player's progress: thirteen stages in three phases, where a loss leads back to the
/// start of the phase. A stage only stores its result; <see cref="NonstopEventModule"/> shows it and changes the progress.
/// </summary>
public partial class NonstopEventDataManager : Module
{
    public const string EVENT_TYPE = "NonstopEvent";
    public const int EVENT_PHASE_COUNT = 3, EVENT_GROUP_COUNT = 6;
    public static readonly IReadOnlyList<int> EVENT_PHASE_LEVEL_COUNT = [3, 5, 5];

    const string EVENT_REWARD_PREFIX = "NonstopEvent", EVENT_LEVEL_FORMAT = "{0}-{1}";
    const string DEV_GROUP = "Event";
    const int DEV_SEASON_DAYS = 7;

    [Injection] readonly TimeModule timeModule = null!;
    [Injection] readonly EventScheduleModule eventScheduleModule = null!;

    /// <summary>A season that a developer has started, which replaces the one in the schedule.</summary>
    EventInfoRowV2? devEventInfo;

    /// <summary>Sent at the first move in a stage of the studio.</summary>
    public class StageStarted : MessageBase;

    /// <summary>Sent when a stage of the studio has been won or lost.</summary>
    public class StageFinished : MessageBase
    {
        public bool Success;
    }

    public class EventDataUpdated : MessageBase;

    /// <summary>The season's entry in the schedule. It remains after the end, until <see cref="UpdateEvent"/>.</summary>
    public EventInfoRowV2? EventInfo { get; private set; }

    /// <summary>The ID of the season; empty without one.</summary>
    public string CurrentSeason => EventInfo?.Id ?? "";

    /// <summary>Whether a season is on.</summary>
    public bool EventStatus => EventInfo != null && eventScheduleModule.IsActiveEvent(EventInfo);

    /// <summary>Whether the player has seen the beginning of this season. The saved flag alone may come from an earlier one.</summary>
    public bool IsBeginNoticeShown => EventInfo != null && BasicStorage.IsNonstopEventBegin
        && BasicStorage.LastAutoPopNonstopEventDate >= EventInfo.UtcBegin && BasicStorage.LastAutoPopNonstopEventDate < EventInfo.UtcEnd;

    /// <summary>The saved progress in the current season, which is created on first use.</summary>
    public EventProgressData CurrentProgress
    {
        get
        {
            if (!EventStatus)
            {
                LogSystem.Warning("NonstopEventDataManager.CurrentProgress, 이벤트 중이 아닌데 이벤트 프로그레스에 접근했습니다.");
                return new();
            }
            if (BasicStorage.NonstopEventProgress.TryGetValue(CurrentSeason, out var progress)) return progress;
            BasicStorage.NonstopEventProgress[CurrentSeason] = progress = new();
            progress.DecideGroup();
            return progress;
        }
    }

    /// <summary>The progress if a season is on and not completed; null otherwise.</summary>
    EventProgressData? OpenProgress => EventStatus && CurrentProgress is { IsAllCompleted: false } progress ? progress : null;

    /// <summary>The progress that a stage may change; null when the stage belongs to a season that has ended.</summary>
    EventProgressData? PlayedProgress => BasicStorage.LastPlayedNonstopEventSeason == CurrentSeason ? OpenProgress : null;

    /// <summary>Whether the player has won stages of the current phase, which a loss would take away.</summary>
    public static bool HasLevelsToLose() => GameSystem.FindModule<NonstopEventDataManager>()?.OpenProgress is { Level: > 0 };

    /// <summary>Returns the text for a phase and level that count from 0, such as "2-4" for phase 1 and level 3.</summary>
    public static string GetLevelText(int phase, int level) => string.Format(EVENT_LEVEL_FORMAT, phase + 1, level + 1);

    public static EventRewardDB.Item GetReward(string season, int phase) => EventRewardDB.Get(season, EVENT_TYPE, phase + 1);

    public void UpdateEvent() => SetEventInfo(devEventInfo ?? eventScheduleModule.GetActiveEvent(EVENT_TYPE));

    public void SetEventInfo(EventInfoRowV2? rawData)
    {
        EventInfo = rawData;
        new EventDataUpdated().Dispatch();
    }

    public bool CheckCurrentEventId(string? id) => EventInfo != null && EventInfo.Id == id;
    public TimeSpan GetRemainTime() => EventStatus ? EventInfo!.GetRemainTimeFromClock(timeModule.ClockTime) : TimeSpan.Zero;
    public string GetCurrentLevelText() => EventStatus ? GetLevelText(CurrentProgress.Phase, CurrentProgress.Level) : "-";

    public bool IsLastLevel() => EVENT_PHASE_LEVEL_COUNT[CurrentProgress.Phase] == CurrentProgress.Level + 1;
    public bool IsLastPhase() => CurrentProgress.Phase == EVENT_PHASE_COUNT - 1;
    public bool IsPhaseCleared() => IsLastLevel() && CurrentProgress.IsStageCleared;

    /// <summary>Moves on to the next level after a win.</summary>
    public void SetNextLevel()
    {
        if (OpenProgress is not { IsStageCleared: true } progress) return;
        if (IsLastLevel()) SetNextPhase();
        else progress.Level++;
        progress.IsStageCleared = false;
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Goes back to the start of the phase after a loss.</summary>
    public void ResetLevel()
    {
        if (OpenProgress is not { IsStageFailed: true } progress) return;
        progress.InitializePhase(progress.Phase, keepGroup: true);
        StorageModule.SaveNow<BasicStorage>();
    }

    public bool CanReceiveReward(string rewardId) => EventStatus && IsPhaseCleared() && !BasicStorage.ReceivedNonstopEventRewards.Contains(rewardId);

    /// <summary>Pays the reward of a completed phase once, and returns what should be shown; null when nothing was paid.</summary>
    public EventRewardDB.Item? GainEventReward(int phase) => CanReceiveReward(RewardIdOf(CurrentSeason, phase)) ? Pay(CurrentSeason, phase) : null;

    /// <summary>
    /// Pays the phase that was completed last in a season that is over, if the player never came back to celebrate it. Returns what should
    /// be shown; null when nothing was paid.
    /// </summary>
    public EventRewardDB.Item? GainMissedReward(string season)
    {
        if (FindProgress(season, nameof(GainMissedReward)) is not { IsStageCleared: true, IsAllCompleted: false } progress) return null;
        var isDue = progress.Level + 1 == EVENT_PHASE_LEVEL_COUNT[progress.Phase]
            && !BasicStorage.ReceivedNonstopEventRewards.Contains(RewardIdOf(season, progress.Phase));
        return isDue ? Pay(season, progress.Phase) : null;
    }

    static string RewardIdOf(string season, int phase) => $"{EVENT_REWARD_PREFIX}_{season}_{phase}";

    static EventRewardDB.Item? Pay(string season, int phase)
    {
        if (GetReward(season, phase) is not { Id: not null } reward) return null;
        var rewardId = RewardIdOf(season, phase);
        var news = EventRewards.Grant(rewardId, reward);
        BasicStorage.ReceivedNonstopEventRewards.Add(rewardId);
        StorageModule.SaveNow<BasicStorage>();
        return news;
    }

    public void SetBeginNoticeShown()
    {
        BasicStorage.LastAutoPopNonstopEventDate = timeModule.UniversalTime;
        BasicStorage.IsNonstopEventBegin = true;
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Whether the player knows that this season has ended. Also true for a season that they haven't played.</summary>
    public bool IsEndNoticeShown(string id) => FindProgress(id, nameof(IsEndNoticeShown))?.IsEndNoticeShown ?? true;

    public void SetEndNoticeShown(string id)
    {
        if (FindProgress(id, nameof(SetEndNoticeShown)) is not { } progress) return;
        progress.IsEndNoticeShown = true;
        BasicStorage.IsNonstopEventBegin = false;
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Whether the player still has to be told that the last season they played has ended.</summary>
    public bool IsFinishPopupAble()
    {
        UpdateEvent();
        return BasicStorage.LastPlayedNonstopEventSeason is { Length: > 0 } season && !CheckCurrentEventId(season) && !IsEndNoticeShown(season);
    }

    [DevCommand(DEV_GROUP)]
    public void Dev_StartNonstopEvent()
    {
        var now = timeModule.ClockTime;
        devEventInfo = new() { Active = true, Id = EVENT_TYPE, Type = EVENT_TYPE, Begin = now, End = now.AddDays(DEV_SEASON_DAYS), IsClockTime = true };
        SetBeginNoticeShown();
        UpdateEvent();
    }

    [DevCommand(DEV_GROUP)]
    public void Dev_EndNonstopEvent()
    {
        BasicStorage.IsNonstopEventBegin = false;
        StorageModule.Save<BasicStorage>();
        SetEventInfo(devEventInfo = null);
    }

    [DevCommand(DEV_GROUP)]
    public void Dev_InitializeNonstopEventProgress()
    {
        CurrentProgress.InitializePhase(phase: 0, keepGroup: false);
        new NonstopEventInfoMenu.SetEventProgressCall().Dispatch();
    }

    static EventProgressData? FindProgress(string id, string asker)
    {
        if (BasicStorage.NonstopEventProgress.TryGetValue(id, out var progress)) return progress;
        LogSystem.Info($"NonstopEventDataManager.{asker}, 기록되지 않은 이벤트에 접근, id={id}");
        return null;
    }

    void SetNextPhase()
    {
        if (IsLastPhase()) CurrentProgress.IsAllCompleted = true;
        else CurrentProgress.InitializePhase(CurrentProgress.Phase + 1, keepGroup: true);
    }

    void MarkStage(bool isCleared)
    {
        if (PlayedProgress is not { } progress) return;
        progress.IsStageCleared = isCleared;
        progress.IsStageFailed = !isCleared;
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Counts the stage as lost from its first move until it is won, so that closing the game doesn't avoid the loss.</summary>
    [Handler] void Handler(StageStarted msg) => MarkStage(isCleared: false);
    [Handler] void Handler(StageFinished msg) => MarkStage(msg.Success);
    [Handler] void Handler(EventScheduleModule.EventInfoUpdated msg) => UpdateEvent();
    [Handler] void Handler(EventScheduleModule.EventStarted msg) => UpdateEvent();
}
