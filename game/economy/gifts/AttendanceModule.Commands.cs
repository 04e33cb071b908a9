/*
 * Lets developers ask for a gift at once, or move the attendance time and the table of weekly
 * gifts. The two kinds of change ask for input, drop what doesn't parse, and go through Change,
 * which sends the request and shows the outcome. BasicDailyReward copies the new values from a
 * successful reply.
 */
using System.Collections;

namespace Varnok;

// The part of the module with commands for developers, who can't wait a day for the next gift.
public partial class AttendanceModule
{
    const string DEV_GROUP = "Varnok Progress", OK = "확인", CANCEL = "취소";
    const string SHIFT_FIRST = "신규 유저 일일 보상 출석 시간 수정", SHIFT_BASIC = "일반 일일 보상 출석 시간 수정";
    /// <summary>
    /// About 114 years, which keeps the AddHours below within the range of DateTime.
    /// </summary>
    const float LONGEST_SHIFT_HOURS = 1e6f;

    [DevCommand("Varnok", "출석 체크 시도")]
    public IEnumerator CheckAttendanceNow()
    {
        // This skips only the wait after a failed claim; a running check, the NoGifts switch or an
        // unfinished town popup sequence still declines the request.
        yield return WaitFor.Reply(new CheckAttendanceRequest { IgnoreCoolTime = true });
    }

    [DevCommand(DEV_GROUP, SHIFT_FIRST)] public IEnumerator ResetFirstDailyRewardDev() => ResetDailyRewardDev(isFirstDailyReward: true);
    [DevCommand(DEV_GROUP, SHIFT_BASIC)] public IEnumerator ResetBasicDailyRewardDev() => ResetDailyRewardDev(isFirstDailyReward: false);

    [DevCommand(DEV_GROUP, "일반 일일 보상 테이블 변경")]
    public IEnumerator SetBasicDailyRewardTable()
    {
        var dialog = AskFor("일반 일일 보상 출석 테이블 수정", "변경할 테이블 입력 (A or B or C)", preset: "A");
        yield return dialog.WaitForClose();
        // TryParse accepts any number as well, such as 99, so IsDefined has to reject values that
        // name no table.
        if (!dialog.IsConfirmed || !Enum.TryParse(dialog.Input, ignoreCase: true, out BasicDailyRewardTable table) || !Enum.IsDefined(table)) yield break;
        // The present timestamp goes along unchanged, because the reply overwrites both time and
        // table.
        yield return Change(new() { Time = basicDailyReward.LastRewardTimestamp, Table = table }, $"테이블 변경됨: {table}");
    }

    IEnumerator ResetDailyRewardDev(bool isFirstDailyReward)
    {
        var dialog = AskFor(isFirstDailyReward ? SHIFT_FIRST : SHIFT_BASIC, "변경할 시간 변화량 입력 (시)", preset: "-24");
        yield return dialog.WaitForClose();
        // The negated comparison also turns away NaN, which a plain "too large" test would let
        // through.
        if (!dialog.IsConfirmed || !double.TryParse(dialog.Input, out var hours) || !(Math.Abs(hours) < LONGEST_SHIFT_HOURS)) yield break;
        // Counted from now and not from the last gift: -24 gives this time yesterday.
        var time = timeModule.ClockTime.AddHours(hours);
        yield return Change(new() { IsFirstDailyReward = isFirstDailyReward, Time = time, Table = basicDailyReward.Table }, $"날짜 변경됨: {time:G}");
    }

    static InputDialog AskFor(string title, string content, string preset)
    {
        var dialog = InputDialog.Show(title, content, OK, CANCEL, DialogOptions.AutoClose);
        dialog.Input = preset;
        return dialog;
    }

    static IEnumerator Change(DevSetAttendanceTimeReq request, string toast)
    {
        yield return InputBlockingChore.Ask(request);
        if (request.Success) NotificationModule.ShowMessage(toast);
        else yield return BasicDialog.Wait("실패", OK, DialogOptions.AutoClose);
    }
}
