/*
 * Lets developers start, move, fill, open and end a butterfly hunt by hand. The commands change
 * the same saved data as real play and use the module's own StartEvent, SetCollectedCount and
 * FinishEvent, so messages, saving and rewards work as usual. Commands that need a running hunt
 * first ask RequireEvent, which tells the developer when there is none.
 */
using System.Collections;

namespace Varnok;

// The part of the module with the commands for developers.
public partial class ButterflyCollectingEventModule
{
    const string DEV_GROUP = "Event";

    string PeriodText => $"{EventBeginDateUtc.ToLocalTime()} ~ {EventEndDateUtc.ToLocalTime()}";

    [DevCommand(DEV_GROUP, "나비 채집 이벤트 강제 설정")]
    public IEnumerator DevCommand_Start()
    {
        if (IsEventActivated)
        {
            var question = BasicDialog.Show("", "이미 진행중인 나비 채집 이벤트가 있습니다.\n종료하고 진행하시겠습니까?", "확인", "취소", DialogOptions.AutoClose);
            yield return question.WaitForClose();
            if (!question.IsConfirmed) yield break;
        }
        // Ends the old hunt with its reward before the question, so an input that isn't a number
        // leaves no hunt at all. Without an old hunt there is no reward, and just the data is
        // cleared.
        yield return FinishEvent();
        yield return AskNumber("이벤트 기간 입력 (시간 단위)", proposal: 72, hours =>
        {
            var now = timeModule.UniversalTime;
            // The time in the ID makes it differ from the last one, so the opening cutscene plays
            // again.
            StartEvent($"{EVENT_TYPE}_TEST_{now}", now, now.AddHours(hours));
            NotificationModule.ShowMessage("나비 채집 이벤트가 설정되었습니다. " + PeriodText);
        });
        if (IsEventActivated) yield return DevCommand_OpenDialog();
    }

    [DevCommand(DEV_GROUP, "나비 채집 이벤트 진행률 변경")]
    public IEnumerator DevCommand_ChangeProgress()
    {
        if (RequireEvent()) yield return AskNumber("이벤트 진행률 입력 (0 ~ 1)", proposal: 0.5, MovePeriod);
    }

    [DevCommand(DEV_GROUP, "나비 채집 이벤트 채집수 설정")]
    public IEnumerator DevCommand_SetCollectCount()
    {
        if (!RequireEvent()) yield break;
        yield return AskNumber($"변경할 나비 채집수 입력 (현재 수집된 나비 수 = {CollectedCount})", CollectedCount, count =>
        {
            // Cuts fractions, so 7.9 becomes 7. The last seen count stays, and the next dialog
            // animates from there.
            SetCollectedCount((int)count);
            NotificationModule.ShowMessage($"채집된 나비수를 {CollectedCount}로 변경했습니다.");
        });
    }

    [DevCommand(DEV_GROUP, "나비 채집 이벤트 창 띄우기")]
    public IEnumerator DevCommand_OpenDialog()
    {
        if (RequireEvent()) yield return WaitFor.Reply(new OpenDialogReq { Manual = true });
    }

    [DevCommand(DEV_GROUP, "나비 채집 이벤트 종료")]
    public IEnumerator DevCommand_ClearEvent()
    {
        if (!RequireEvent()) yield break;
        yield return FinishEvent();
        NotificationModule.ShowMessage("나비 채집 이벤트를 종료했습니다.");
    }

    static IEnumerator AskNumber(string question, double proposal, Action<double> use) => DevQuestion.Ask("", question, input =>
    {
        // Input that isn't a number is dropped without a message, and use isn't called.
        if (double.TryParse(input, out var number)) use(number);
    }, $"{proposal}");

    bool RequireEvent()
    {
        if (!IsEventActivated) NotificationModule.ShowMessage("나비 채집 이벤트가 진행중이 아닙니다.");
        return IsEventActivated;
    }

    /// <param name="share">The part of the event's time that should already be over, from 0 to 1.</param>
    void MovePeriod(double share)
    {
        // Written as a negated range so that NaN, which TryParse accepts, is refused too.
        if (share is not (>= 0 and <= 1))
        {
            NotificationModule.ShowMessage("입력 범위 초과");
            return;
        }
        var length = EventEndDateUtc - EventBeginDateUtc;
        // Moves both ends and keeps the length: for 72 hours and a share of 0.25, the hunt began
        // 18 hours ago and ends in 54. A share of 1 puts the end at the present, so the hunt is
        // over. The rivals' raises count from this beginning as well.
        EventBeginDateUtc = timeModule.UniversalTime - length * share;
        EventEndDateUtc = EventBeginDateUtc + length;
        StorageModule.SaveNow<StashStorage>();
        NotificationModule.ShowMessage("나비 채집 이벤트 기간이 변경되었습니다. " + PeriodText);
    }
}
