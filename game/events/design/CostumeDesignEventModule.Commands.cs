/*
 * Adds developer commands that start or stop a test schedule for the event and change the number
 * of used bombs that the player has left to spend.
 */
using System.Collections;

namespace Varnok;

public partial class CostumeDesignEventModule
{
    /// <summary>
    /// Both schedule commands must pass the same name, so that stopping finds what starting has
    /// set.
    /// </summary>
    const string DEV_NAME = "의상 도안 모으기";

    [DevCommand("Event", "의상 도안 모으기 이벤트 테스트 일정 설정")]
    public IEnumerator DevCommand_SetCostumeDesignEventTest() => SetTestSchedule(DEV_NAME);

    [DevCommand("Event", "의상 도안 모으기 이벤트 테스트 일정 중단")]
    public IEnumerator DevCommand_RemoveCostumeDesignEventTest() => RemoveTestSchedule(DEV_NAME);

    [DevCommand("Event", "의상 도안 이벤트 폭탄 사용 수 설정")]
    public IEnumerator DevCommand_SetRemainUsedBombCount()
    {
        if (!HasEvent)
        {
            NotificationModule.ShowMessage("의상 도안 이벤트가 진행중이 아닙니다.");
            yield break;
        }
        var dialog = InputDialog.Show($"변경할 폭탄 사용 수 입력 (현재 값 = {RemainUsedBombCount})", "", "확인", DialogOptions.AutoClose);
        dialog.Input = $"{RemainUsedBombCount}";
        yield return dialog.WaitForClose();
        // Cancelling, or input that is not a whole number, leaves the count as it was.
        if (!dialog.IsConfirmed || !int.TryParse(dialog.Input, out var count)) yield break;
        SetRemainUsedBombCount(count);
        NotificationModule.ShowMessage($"남은 폭탄 사용 수를 {count}로 변경했습니다.");
    }
}
