/*
 * Lets a developer try out reminders on a device. The test commands call luskModule directly, past
 * the job queue and Stored, so neither the ranking of groups, the night check nor the Enabled
 * switch holds them back. The time switch works differently: it changes what Now() returns for
 * reminders that are worked out later.
 */
using System.Collections;

namespace Varnok;

// This part has the commands for developers.
public partial class LocalPushModule
{
    const string COMMANDS = "INAPP & Lusk";
    const int TEST_ID = 101;
    const float TEST_INTERVAL = 0.5f;

    static readonly string[] EMOJI = ["💗", "💖", "🔎", "🎁", "🎆", "🎉", "🎇", "🎊", "😍", "💌", "💟", "💕", "😥", "💨", "💤", "💢", "💦"];

    bool useLocalTime;

    [DevCommand(COMMANDS, "푸시시간을 로컬시간으로")]
    public void UseLocalTime()
    {
        useLocalTime = !useLocalTime;
        NotificationModule.ShowMessage(useLocalTime ? "로컬 시간을 사용합니다." : "로컬 시간을 사용하지 않습니다.", clearQueue: true);
    }

    [DevCommand(COMMANDS, "모든 푸시 메세지 테스트")]
    public IEnumerator AllPushMessageTest() => ReserveForTomorrow(nameof(AllPushMessageTest), GameDB.TextTable.Rows
        .Where(row => row.Id.Contains("localpush_type")).Select(row => ($"PUSH TEST {row.Id}", I18N.GetText(row.Id))));

    [DevCommand(COMMANDS, "이모지 발송 테스트")]
    public IEnumerator EmojiPushTest() => ReserveForTomorrow(nameof(EmojiPushTest), EMOJI.Select((text, index) => ($"EMOJI TEST {index + 1}", text)));

    [DevCommand(COMMANDS, "모든 로컬 푸시 취소")]
    public void CancelAllLocalPush()
    {
        // Both the platform and the save are emptied. With Stored left full, ResetAllImpl would
        // set the future reminders again.
        luskModule.CancelAllLocalPush();
        Stored.Clear();
        StorageModule.Save<BasicStorage>();
    }

    [DevCommand(COMMANDS, "로컬 푸시 30초후 발송")]
    public void LocalPushTest() => luskModule.ReserveLocalPush(TEST_ID, "로컬 푸시 테스트입니다", TimeSpan.FromSeconds(30), meta: null, badgeNumber: 0);

    /// <summary>
    /// Numbers the reminders from 1 in both tests, so they share ids: the 17 emoji take 1 to 17.
    /// </summary>
    IEnumerator ReserveForTomorrow(string title, IEnumerable<(string Label, string Text)> texts)
    {
        LogSystem.Info(title);
        // Read once before the loop, so every text gets the same time despite the pauses.
        var date = Now().AddDays(1);
        foreach (var (index, (label, text)) in texts.Index())
        {
            LogSystem.Info($"{label} {text}");
            luskModule.ReserveLocalPush(index + 1, text, date, meta: null, badgeNumber: 0);
            yield return WaitFor.GameSeconds(TEST_INTERVAL);
        }
    }
}
