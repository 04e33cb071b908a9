/*
 * Turns a test event on and off by adding a row to BasicStorage.OverrideEvents or removing it.
 * SetTestSchedule refuses while a row of this type exists, so a running test has to be removed
 * before another length can be set. Both commands end in ApplyTestSchedule, which saves the
 * storage, closes the debug menu, shows the message and waits for the event popup's reply.
 */
using System.Collections;

namespace Varnok;

// The part of the module with a schedule for tests, which replaces the server's events of the same type.
public abstract partial class EventModule
{
    /// <param name="name">The name that developers use for the event.</param>
    protected IEnumerator SetTestSchedule(string name)
    {
        if (BasicStorage.OverrideEvents.Exists(row => row.Type == EventType))
        {
            BasicDialog.Show($"이미 설정된 {name} 이벤트 테스트 일정이 있습니다.", "확인", DialogOptions.AutoClose);
            yield break;
        }
        var dialog = InputDialog.Show($"{name} 이벤트 기간 입력 (시간 단위)", "", "확인", DialogOptions.AutoClose);
        dialog.Input = "72";
        yield return dialog.WaitForClose();
        // Cancelling or leaving the field empty ends quietly; only text that can't be read as a
        // number gets a warning.
        if (!dialog.IsConfirmed || dialog.Input == "") yield break;
        if (!double.TryParse(dialog.Input, out var hours))
        {
            EngineConsole.Warning($"\"{dialog.Input}\" is no number of hours");
            yield break;
        }

        var now = timeModule.ClockTime;
        var end = now.AddHours(hours);
        // The ID contains the time to the second, so a later test gets an ID of its own.
        BasicStorage.OverrideEvents.Add(new() { Id = $"{EventType}_T{now:yyMMddHHmmss}", Type = EventType, Begin = now, End = end, Active = true, IsClockTime = true });
        yield return ApplyTestSchedule($"{name} 이벤트 테스트 일정이 설정되었습니다. {now} ~ {end}");
    }

    protected IEnumerator RemoveTestSchedule(string name)
    {
        // RemoveAll returns how many rows it removed; with 0 nothing has changed, so nothing is
        // saved and the debug menu stays open.
        if (BasicStorage.OverrideEvents.RemoveAll(row => row.Type == EventType) == 0) NotificationModule.ShowMessage("진행중인 테스트 일정이 없습니다.");
        else yield return ApplyTestSchedule($"{name} 이벤트 테스트 일정이 중단되었습니다.");
    }

    static IEnumerator ApplyTestSchedule(string toast)
    {
        StorageModule.SaveNow<BasicStorage>();
        new DebugMenuCanvasController.CloseCall().Dispatch();
        NotificationModule.ShowMessage(toast);
        yield return WaitFor.Reply(new EventManagerModule.DisplayEventPopupRequest());
    }
}
