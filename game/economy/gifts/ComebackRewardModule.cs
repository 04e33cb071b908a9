using System.Collections;

namespace Varnok;

/// <summary>Gives a present to a player who comes from the title screen after more than four days away.</summary>
public class ComebackRewardModule : Module
{
    public const string EVENT_REWARD_ID = "comebackReward";

    const string DATE_KEY = "ComebackRewardLastDate", COUNT_KEY = "ComebackRewardCount";

    static readonly TimeSpan longAbsence = TimeSpan.FromDays(4);

    /// <summary>Whether a present is due that the player hasn't seen yet, because a lesson has led them to a stage first.</summary>
    static bool isOwed;

    [Injection] readonly SyncReportModule syncReportModule = null!;

    /// <summary>Gives the present if it is due, and succeeds when its dialog has closed. The absence starts anew in any case.</summary>
    public class Check : SuccessRequestBase;

    /// <summary>The time of the last check or arrival from a stage, from which the absence is counted.</summary>
    public static DateTime LastDate
    {
        get => StashStorage.GetDateTime(DATE_KEY, DateTime.MinValue);
        private set => StashStorage.SetDateTime(DATE_KEY, value);
    }

    /// <summary>The number of presents given so far.</summary>
    public static int Count
    {
        get => StashStorage.GetInt(COUNT_KEY, defValue: 0);
        private set => StashStorage.SetInt(COUNT_KEY, value);
    }

    public static bool IsEnable => TimeModule.Now() - LastDate > longAbsence;

    public override void OnRegistered()
    {
        // Who comes from a stage wasn't away, even if the game has run for days without a new start.
        var isFromStage = GameSystem.FindModule<AppStateModule>() is { LastState: AppStateModule.State.Stage };
        if (!isFromStage) isOwed = IsEnable;
        if (LastDate == DateTime.MinValue || isFromStage && !isOwed) LastDate = TimeModule.Now();
    }

    [DevCommand("Varnok TOWN", "최종 접속 일자 입력")]
    public IEnumerator DevLastLoginedDateForceInput() => DevQuestion.Ask("최종 접속 일자 입력", "X(일 전)", input =>
    {
        if (!short.TryParse(input, out var days)) return;
        LastDate = TimeModule.Now().AddDays(-days);
        BasicDialog.Show($"{days}일 전", $"{LastDate}", I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    });

    static IEnumerator ShowPopupChore(EventRewardDB.Item reward)
    {
        const DialogOptions OPTIONS = DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside;
        return RewardDialog.Show(reward, I18N.GetText("desc_welcomBack_01"), I18N.GetText("desc_specialLevel_04"), OPTIONS).WaitForClose();
    }

    [RequestHandler]
    IEnumerator Handler(Check request)
    {
        var isDue = IsEnable && !GameSystem.IsConfigOn(AttendanceModule.NO_GIFTS);
        isOwed = false;
        LastDate = TimeModule.Now();
        var reward = isDue ? EventRewardDB.Get(EVENT_REWARD_ID, EVENT_REWARD_ID, kind: 1) : null;
        if (string.IsNullOrEmpty(reward?.Id)) yield return Exit.ReplyResult(request, success: false);
        Count++;
        StorageModule.SaveNow<StashStorage>();
        syncReportModule.GainEventReward($"{EVENT_REWARD_ID}_{Count}", reward!);
        yield return ShowPopupChore(reward!);
        request.ReplyResult(success: true);
    }
}
