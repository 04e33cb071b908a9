using System.Collections;

namespace Varnok;

/// <summary>
/// Knows which stages are open. Players who have cleared all main stages get the repeat stages, which the game calls "runway". These
/// close three days after the server has released more main stages.
/// </summary>
public partial class StageProgressModule : Module
{
    public const string DEFAULT_REPEAT_GROUP = "RepeatS01";

    const int DEFAULT_LIMIT = 200;

    static readonly TimeSpan countDown = TimeSpan.FromDays(3);

    /// <summary>The last main stage that the server has released; null until the server has told it.</summary>
    int? releasedLimit;

    public class RepeatStageUnlocked : MessageBase;

    /// <summary>The last main stage that players can reach: the last one released, or the last one that this version has.</summary>
    public int MainStageNumberLimit
    {
        get => Math.Min(releasedLimit ?? DEFAULT_LIMIT, LastMainStage ?? int.MaxValue);
        set => releasedLimit = value;
    }

    /// <summary>The group of repeat stages that is opened next.</summary>
    public string RepeatStageGroup { get; set; } = DEFAULT_REPEAT_GROUP;

    public bool IsRepeatStageUnlocked => !string.IsNullOrEmpty(BasicStorage.RepeatStageGroup)
        && (!BasicStorage.RepeatStageCountDownStarted || BasicStorage.RepeatStageEndTime > TimeModule.UtcNow());

    /// <summary>The time until the repeat stages close; <see cref="TimeSpan.MaxValue"/> while no countdown runs.</summary>
    public TimeSpan RemainTimeForRepeatStage =>
        !IsRepeatStageUnlocked ? TimeSpan.Zero
        : BasicStorage.RepeatStageCountDownStarted ? BasicStorage.RepeatStageEndTime - TimeModule.UtcNow()
        : TimeSpan.MaxValue;

    public bool AreMainStagesCleared => Level.IsCleared(MainStageNumberLimit);

    static bool IsClockSet => GameSystem.FindModule<TimeModule>() is { IsInitialized: true };
    static int? LastMainStage => GameDB.StageTable.Rows.Max(row => row.Group == StagePlayInfo.MAIN_GROUP ? row.StageNumber : (int?)null);

    /// <summary>Whether main stages were released after the repeat stages were last opened.</summary>
    bool HasNewStages => MainStageNumberLimit >= BasicStorage.RepeatStageUnlockedMainStageNumber;

    public void CheckRepeatStageUnlock()
    {
        if (IsRepeatStageUnlocked || !GiveWhatWasReached()) return;
        if (HasNewStages && AreMainStagesCleared) Unlock(RepeatStageGroup, DateTime.MaxValue);
    }

    /// <summary>Starts the countdown if there are new main stages. Waits for the server's answer, as this can't be undone.</summary>
    public void CheckRepeatStageCountDown()
    {
        if (releasedLimit == null || !IsClockSet) return;
        if (IsRepeatStageUnlocked && !BasicStorage.RepeatStageCountDownStarted && HasNewStages) StartCountDown(countDown);
    }

    /// <summary>Notes that the player has seen the bar pass a cleared level, and gives what lies there, once.</summary>
    public void Reach(int level)
    {
        // A new series may have begun over the dialog.
        if (level != BasicStorage.RepeatStageLast + 1 || level >= BasicStorage.RepeatStageCurrent) return;
        BasicStorage.RepeatStageLast = level;
        if (RunwayGift.At(level) is { } gift)
        {
            var rewardId = $"RepeatStage_{BasicStorage.RepeatStageUnlockedMainStageNumber}_{RepeatStageGroup}_{level}";
            GameSystem.FindModule<SyncReportModule>()!.GainStoryReward(rewardId, gift.GetItems());
        }
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>
    /// Gives the gifts of a closed series that its dialog has not shown. Only the town can report them: false as long as some are due elsewhere.
    /// </summary>
    bool GiveWhatWasReached()
    {
        var last = Math.Min(BasicStorage.RepeatStageCurrent - 1, RunwayGift.LastLevel);
        if (BasicStorage.RepeatStageLast >= last) return true;
        if (GameSystem.FindModule<AppStateModule>() is not { CurrentState: AppStateModule.State.Town }) return false;
        while (BasicStorage.RepeatStageLast < last) Reach(BasicStorage.RepeatStageLast + 1);
        return true;
    }

    static void Unlock(string group, DateTime endTime)
    {
        StartOver(group, SyncResources.StageNumber, endTime);
        new RepeatStageUnlocked().Dispatch();
    }

    static void StartOver(string group, int mainStageNumber, DateTime endTime)
    {
        BasicStorage.RepeatStageGroup = group;
        BasicStorage.RepeatStageUnlockedMainStageNumber = mainStageNumber;
        BasicStorage.RepeatStageCountDownStarted = false;
        BasicStorage.RepeatStageEndTime = endTime;
        BasicStorage.RepeatStageCurrent = 1;
        BasicStorage.RepeatStageLast = 0;
        StorageModule.SaveNow<BasicStorage>();
    }

    static void StartCountDown(TimeSpan span)
    {
        BasicStorage.RepeatStageEndTime = TimeModule.UtcNow() + span;
        BasicStorage.RepeatStageCountDownStarted = true;
        StorageModule.SaveNow<BasicStorage>();
    }

    [DevCommand(DEV_GROUP, "런웨이 레벨 언락 지금 갱신")]
    void RefreshUnlockRepeatStage()
    {
        CheckRepeatStageUnlock();
        CheckRepeatStageCountDown();
    }

    [ReplyHandler]
    void Handler(SyncReqV3 reply)
    {
        if (!reply.Success) return;
        MainStageNumberLimit = reply.MainStageLimit;
        RepeatStageGroup = reply.RepeatStageGroup ?? "";
        CheckRepeatStageCountDown();
    }

    [Handler] void Handler(TimeModule.Initialized msg) => RefreshUnlockRepeatStage();

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State == AppStateModule.State.Town && IsClockSet) CheckRepeatStageUnlock();
    }

    /// <summary>Opens the next group when the time is over, which is up to a second after the button was hidden.</summary>
    [Handler(MenuType.PlayRepeatStage)]
    IEnumerator Handler(MenuEntity.Hidden msg)
    {
        yield return WaitFor.Seconds(RemainTimeForRepeatStage.Milliseconds / 1000f);
        CheckRepeatStageUnlock();
    }
}
