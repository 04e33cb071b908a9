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

    [DevCommand("Varnok", "특별의상이벤트 받기 시도")]
    public IEnumerator DevTryEventStart()
    {
        UpdateEvent(finishOnly: false);
        return NoticePopup();
    }

    [DevCommand("Varnok", "특별의상이벤트 횟수 변경")]
    public IEnumerator SetClearCount() => DevQuestion.Ask(
        "특별의상이벤트 횟수", "변경 카운트", input => StageClearCount = Math.Clamp(StringConv.ToInt(input, 0), 0, StageClearMaxCount));
}
