using System.Collections;

namespace Varnok;

/// <summary>Commands for developers whose dialogs show costumes, which only the town can draw.</summary>
public class TownDevModule : Module
{
    const string TEST_ALL = "일일 보상 연출 테스트";

    [Injection] readonly SpecialCostumeEventModule specialCostumeEventModule = null!;

    /// <summary>Ends with the town, whichever of the many dialogs is open.</summary>
    [Managed] Chore? giftChore;

    [DevCommand("Varnok", "특별의상이벤트 받기 시도")]
    public IEnumerator DevTryEventStart() => specialCostumeEventModule.TryStart();

    /// <summary>Shows the dialog for every day of every table, without giving anything.</summary>
    [DevCommand("Varnok Progress", TEST_ALL)]
    public void TestAll()
    {
        giftChore.SafeCancel();
        giftChore = Chore.Execute(ShowDailyGifts);
    }

    static IEnumerator ShowDailyGifts()
    {
        const DialogOptions OPTIONS = DialogOptions.AutoClose;
        var question = BasicDialog.Show(TEST_ALL, "전체 일일 보상에 대해 연출 테스트를 진행합니다.\n(실제 보상은 지급되지 않습니다)", "확인", "취소", OPTIONS);
        yield return question.WaitForClose();
        if (question.IsCanceled) yield break;
        foreach (var daysInPast in new[] { 0, FirstDailyReward.REWARD_DAY_NUMBER_MAX })
            for (var day = 1; day <= FirstDailyReward.REWARD_DAY_NUMBER_MAX; day++)
                yield return DailyRewardDialog.Show_FirstDailyReward(day, daysInPast, showAdButton: false, OPTIONS).WaitForClose();
        foreach (var table in Enum.GetValues<BasicDailyRewardTable>())
            for (var day = 1; day <= BasicDailyReward.REWARD_DAY_NUMBER_MAX; day++)
                yield return DailyRewardDialog.Show_BasicDailyReward(day, table, showAdButton: false, OPTIONS).WaitForClose();
    }
}
