using System.Collections;

namespace Varnok;

public partial class SpecialCostumeEventModule
{
    [DevCommand("Varnok", "특별의상이벤트 리셋")]
    public void DevReset()
    {
        ReceivedEventIds = [];
        Reset();
    }

    /// <summary>Begins an event if there is one, and shows its dialog, which needs the town.</summary>
    public IEnumerator TryStart()
    {
        UpdateEvent(finishOnly: false);
        return NoticePopup();
    }

    [DevCommand("Varnok", "특별의상이벤트 횟수 변경")]
    public IEnumerator SetClearCount() => DevQuestion.Ask(
        "특별의상이벤트 횟수", "변경 카운트", input => StageClearCount = Math.Clamp(StringConv.ToInt(input, 0), 0, StageClearMaxCount));
}
