using System.Collections;

namespace Varnok;

/// <summary>
/// Remembers the results of the player's games: wins and losses in a row, and when each group of stages was last played and won. A game
/// that was interrupted counts as given up.
/// </summary>
public class StagePlayStateModule : Module
{
    const string SUCCESSES = "ContinuousStageSuccessCount", FAILS = "ContinuousStageFailCount", FAILS_TODAY = "ContinuousStageFailCountToday";
    const string LAST_STAGE = "LastPlayStageId", RESERVE_GIVE_UP = "ReserveGiveUp", LAST_PLAY = "LastPlayTime_", LAST_CLEAR = "LastClearTime_";

    StageData? stageData;
    Stage? stage;

    public class PlayResultUpdated : MessageBase
    {
        public FinishType Result;
    }

    public static int ContinuousStageSuccessCount { get => StashStorage.GetInt(SUCCESSES, 0); set => StashStorage.SetInt(SUCCESSES, value); }

    /// <summary>The number of losses in a row on the same stage.</summary>
    public static int ContinuousStageFailCount { get => StashStorage.GetInt(FAILS, 0); set => StashStorage.SetInt(FAILS, value); }

    /// <summary>The number of losses in a row on the same stage and day; giving up resets it.</summary>
    public static int ContinuousStageFailCountTodayWithoutGiveUp { get => StashStorage.GetInt(FAILS_TODAY, 0); set => StashStorage.SetInt(FAILS_TODAY, value); }
    public static string LastPlayedStageId { get => StashStorage.GetString(LAST_STAGE, "")!; set => StashStorage.SetString(LAST_STAGE, value); }

    /// <summary>True while a game has begun but not ended.</summary>
    public static bool ReserveGiveUp { get => StashStorage.GetBool(RESERVE_GIVE_UP, false); set => StashStorage.SetBool(RESERVE_GIVE_UP, value); }

    public FinishType LastPlayResult { get; private set; } = FinishType.Giveup;

    public static DateTime GetLastPlayTime(string stageGroup, DateTime defValue) => StashStorage.GetDateTime(LAST_PLAY + stageGroup, defValue);
    public static DateTime GetLastClearTime(string stageGroup, DateTime defValue) => GetLastClearTime(stageGroup) ?? defValue;

    /// <summary>Returns the time of the last win in a group; null when it was never won.</summary>
    public static DateTime? GetLastClearTime(string stageGroup) =>
        StashStorage.LongKeys.ContainsKey(LAST_CLEAR + stageGroup) ? StashStorage.GetDateTime(LAST_CLEAR + stageGroup, default) : null;

    public static bool IsPlayedToday()
    {
        var today = TimeModule.Now().Date;
        return StashStorage.LongKeys.Keys.Any(key => key.StartsWith(LAST_PLAY, StringComparison.Ordinal) && StashStorage.GetDateTime(key, default).Date == today);
    }

    /// <returns>A function that restores all records to their current values.</returns>
    public static Action RememberRecords()
    {
        var rows = (ContinuousStageSuccessCount, ContinuousStageFailCount, ContinuousStageFailCountTodayWithoutGiveUp);
        var last = (LastPlayedStageId, ReserveGiveUp);
        var times = GetTimes();
        return () =>
        {
            (ContinuousStageSuccessCount, ContinuousStageFailCount, ContinuousStageFailCountTodayWithoutGiveUp) = rows;
            (LastPlayedStageId, ReserveGiveUp) = last;
            foreach (var (key, _) in GetTimes()) StashStorage.RemoveTime(key);
            foreach (var (key, time) in times) StashStorage.LongKeys[key] = time;
        };

        static List<KeyValuePair<string, long>> GetTimes() =>
            [.. StashStorage.LongKeys.Where(pair => pair.Key.StartsWith(LAST_PLAY, StringComparison.Ordinal) || pair.Key.StartsWith(LAST_CLEAR, StringComparison.Ordinal))];
    }

    void UpdatePlayResult(FinishType result)
    {
        LastPlayResult = result;
        ReserveGiveUp = false;
        ContinuousStageSuccessCount = result == FinishType.Success ? ContinuousStageSuccessCount + 1 : 0;
        ContinuousStageFailCount = result == FinishType.Success ? 0 : ContinuousStageFailCount + 1;
        ContinuousStageFailCountTodayWithoutGiveUp = result == FinishType.Fail ? ContinuousStageFailCountTodayWithoutGiveUp + 1 : 0;
        if (result == FinishType.Success && stageData != null) StashStorage.SetDateTime(LAST_CLEAR + stageData.PlayInfo.Group, TimeModule.Now());
        if (!Scouter.IsActive())
        {
            StorageModule.SaveNow<StashStorage>();
            EngineConsole.Info($"Play Result Updated - {result}");
        }
        new PlayResultUpdated { Result = result }.Dispatch();
    }

    static void ForgetYesterday()
    {
        if (ContinuousStageFailCountTodayWithoutGiveUp == 0 || IsPlayedToday()) return;
        ContinuousStageFailCountTodayWithoutGiveUp = 0;
        StorageModule.SaveNow<StashStorage>();
    }

    [DevCommand("Varnok Progress", "마지막 일반 레벨 플레이 시간 변경")]
    void ChangeLastPlayTime() => Chore.Execute(AskForTime("마지막 일반 레벨 플레이 시간 변경", LAST_PLAY, "Last Play Time"));

    [DevCommand("Varnok Progress", "마지막 일반 레벨 클리어 시간 변경")]
    void ChangeLastClearTime() => Chore.Execute(AskForTime("마지막 일반 레벨 클리어 시간 변경", LAST_CLEAR, "Last Clear Time"));

    /// <summary>Asks a developer for a time, in hours from now, and saves it for the main stages.</summary>
    static IEnumerator AskForTime(string title, string key, string name) => DevQuestion.Ask(title, "변경할 시간 변화량 입력 (시)", input =>
    {
        if (!double.TryParse(input, out var hours)) return;
        var time = TimeModule.Now().AddHours(hours);
        StashStorage.SetDateTime(key + "Main", time);
        EngineConsole.Info($"{name} (Main): {time:G}");
        NotificationModule.ShowMessage($"날짜 변경됨: {time:G}");
    }, "-24");

    [Handler] void Handler(StageDomain.Initialized msg) => (stageData, stage) = (msg.Domain.StageData, msg.Domain.Stage);

    [Handler]
    void Handler(Stage.ActionCountChanged msg)
    {
        if (stageData == null || stage is not { IsFinished: false } || msg.ActionCount == 0) return;
        var info = stageData.PlayInfo;
        var isNew = info.StageId != LastPlayedStageId || !ReserveGiveUp;
        if (info.StageId != LastPlayedStageId)
        {
            LastPlayedStageId = info.StageId;
            ContinuousStageFailCount = ContinuousStageFailCountTodayWithoutGiveUp = 0;
        }
        LastPlayResult = FinishType.Giveup;
        ReserveGiveUp = true;
        StashStorage.SetDateTime(LAST_PLAY + info.Group, TimeModule.Now());
        // This is saved at once, because the game may be closed before the stage ends.
        if (isNew && !Scouter.IsActive()) StorageModule.SaveNow<StashStorage>();
    }

    [Handler] void Handler(StageFinishDirect.StageTotallyFinished msg) => UpdatePlayResult(msg.FinishType);
    [Handler] void Handler(AppStateModule.StateChangeBegin msg) => ForgetYesterday();
    [Handler] void Handler(Execution.Focused msg) => ForgetYesterday();

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (ReserveGiveUp) UpdatePlayResult(FinishType.Giveup);
    }
}
