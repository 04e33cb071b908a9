/*
 * Developer commands that reset, unlock, print or change the saved runway state, so that its cases
 * can be tried without playing. Some write BasicStorage directly, while others go through the
 * module's own StartOver, Unlock and StartCountDown.
 */
using System.Collections;

namespace Varnok;

// The part of the module with the commands for developers.
public partial class StageProgressModule
{
    const string DEV_GROUP = "Varnok Progress";

    [DevCommand(DEV_GROUP, "런웨이 레벨 상태 초기화")]
    void ResetRepeatStage() => StartOver("", mainStageNumber: 0, DateTime.MinValue);

    [DevCommand(DEV_GROUP, "런웨이 레벨 강제 설정")]
    void UnlockRepeatStageChange() => Chore.Execute(AskForGroup);

    [DevCommand(DEV_GROUP, "런웨이 레벨 상태 출력")]
    void DebugLog()
    {
        EngineConsole.Info($"RepeatStageGroup = {BasicStorage.RepeatStageGroup}");
        EngineConsole.Info($"RepeatStageUnlockedMainStageNumber = {BasicStorage.RepeatStageUnlockedMainStageNumber}");
        EngineConsole.Info($"RepeatStageCountDownStarted = {BasicStorage.RepeatStageCountDownStarted}");
        EngineConsole.Info($"RepeatStageEndTime(Local) = {BasicStorage.RepeatStageEndTime.ToLocalTime()}");
        EngineConsole.Info($"RepeatStageCurrent = {BasicStorage.RepeatStageCurrent}");
        EngineConsole.Info($"RepeatStageLast = {BasicStorage.RepeatStageLast}");
    }

    [DevCommand(DEV_GROUP, "런웨이 레벨 진척도 변경")]
    void ChangeProgress() => Chore.Execute(DevQuestion.Ask("Stage Level Progress", "변경할 스테이지 레벨 입력", input =>
    {
        // Text that isn't a whole number counts as 0.
        BasicStorage.RepeatStageCurrent = int.TryParse(input, out var level) ? level : 0;
        // Keeps the level already shown from exceeding the new progress. Raising the progress
        // leaves it alone: with 2 shown and 8 entered, the runway dialog next replays levels 3 to
        // 7 and presents the gifts for 3 and 7.
        BasicStorage.RepeatStageLast = Math.Min(BasicStorage.RepeatStageLast, BasicStorage.RepeatStageCurrent);
        StorageModule.SaveNow<BasicStorage>();
    }));

    [DevCommand(DEV_GROUP, "런웨이 레벨 남은 시간 변경")]
    void ChangeRemainTime() => Chore.Execute(DevQuestion.Ask("런웨이 레벨 남은 시간 변경", "남은 시간(분, 소수점 가능)", input =>
    {
        var minutes = float.TryParse(input, out var number) ? number : 0;
        // Rounds to whole seconds, with halves going up: 0.375 minutes are 22.5 seconds and become
        // 23. Unreadable input gives zero.
        StartCountDown(TimeSpan.FromSeconds(Math.Round(minutes * 60, MidpointRounding.AwayFromZero)));
    }));

    IEnumerator AskForGroup()
    {
        var dialog = InputDialog.Show("Group 입력", "확인", DialogOptions.AutoClose);
        dialog.Input = RepeatStageGroup;
        yield return dialog.WaitForClose();
        // The field starts with the current group, so confirming it unchanged unlocks that group
        // again; cancelling changes nothing.
        if (dialog.IsConfirmed) Unlock(dialog.Input, DateTime.MinValue);
    }
}
