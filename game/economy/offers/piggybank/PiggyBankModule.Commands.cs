/*
 * Lets developers reset the bank, run its update, set its coins and play the filling animation
 * with chosen numbers.
 */
using System.Collections;

namespace Varnok;

// The part of the module with commands for developers, who can't play ten stages for each look at the bank.
public partial class PiggyBankModule
{
    const string DEV_GROUP = SpecialOfferModule.DEV_GROUP;

    [DevCommand(DEV_GROUP, "돼지저금통 초기화")]
    public void ClearPiggyBankDev()
    {
        CurrentCoin = 0;
        BasicStorage.PiggyBankProductId = "";
        // With the waiting time cleared, the next UpdatePiggyBank isn't held back by it and can
        // open a bank at once.
        BasicStorage.NextPiggyBankTime = BasicStorage.LastPiggyBankAutoPopupTime = BasicStorage.PiggyBankExpireTime = DateTime.MinValue;
        BasicStorage.IsPiggyBankASoldOut = BasicStorage.IsFullPiggyBankPopupped = false;
        BasicStorage.IsPiggyBankATimerInitialized = BasicStorage.IsPiggyBankBTimerInitialized = false;
        SaveAndTell();
    }

    [DevCommand(DEV_GROUP, "돼지저금통 받기시도")] public void ReceivePiggyBankDev() => UpdatePiggyBank();

    [DevCommand(DEV_GROUP, "돼지저금통 코인수정")]
    public IEnumerator SetCurrentCoin() => DevQuestion.Ask("돼지저금통 코인", "변경 코인값", input =>
    {
        // Without an open bank nothing changes, since its row gives the upper limit.
        if (GetItem() is { } row) CurrentCoin = Math.Clamp(StringConv.ToInt(input, 0), 0, row.ArgMax);
    });

    [DevCommand(DEV_GROUP, "돼지저금통 채우기 연출")]
    public IEnumerator PiggyBankShowTest() => DevQuestion.Ask("돼지저금통 연출", "Min,Max,Cur,Add", input =>
    {
        var min = Math.Max(Number(0, otherwise: 3000), 0);
        // The capacity is kept at least 2000 above the minimum. For "1000,2000,9000,500" the
        // minimum is 1000, the maximum 3000 and the current sum 3000, which leaves 0 to add.
        var max = Math.Max(min + 2000, Number(1, otherwise: 5000));
        var current = Math.Min(Math.Max(Number(2, otherwise: min), 0), max);
        PiggyBankResultDialog.Show(min, max, current, Math.Min(Number(3, otherwise: 100), max - current), DialogOptions.NoBackground);

        int Number(int index, int otherwise) => StringConv.ToInt(input.Split(',').ElementAtOrDefault(index), otherwise);
    });
}
