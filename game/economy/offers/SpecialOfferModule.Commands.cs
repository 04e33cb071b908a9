/*
 * Lets developers start, end and reset offers and move OfferClock by hand. Starting goes through
 * Force, which passes a choice to Begin and then leaves a chore waiting to open the dialog. Ending
 * goes through OfferSlot.Forget and an end message, without marking the offer as finished for
 * good.
 */
using System.Collections;

namespace Varnok;

// The part of the module with commands for developers, who can start offers at once and shift their clock.
public partial class SpecialOfferModule
{
    internal const string DEV_GROUP = "INAPP & LUSK";

    const int SHORT_OFFER_STAGE = 100;

    /// <summary>The most by which developers can shift the clock: a century, because dates have a limit.</summary>
    const int LONGEST_SHIFT_MINUTES = 100 * 365 * 24 * 60;

    [Injection] readonly DialogModule dialogModule = null!;
    [Managed] Chore? dialogOpenChore;

    /// <summary>
    /// Keeps the usual rules: while a special offer is on sale or none fits, the choice is null and
    /// Force does nothing.
    /// </summary>
    [DevCommand(DEV_GROUP, "스페셜상품 받기시도")] public void ForceUpdateSpecialOffer() => Force(special, FindSpecialOfferItem());
    [DevCommand(DEV_GROUP, "한정상품 받기시도")] public void ForceUpdateLimitedOffer() => Force(limited, FindLimitedOfferItem());

    [DevCommand(DEV_GROUP, "지정 스페셜상품")]
    public IEnumerator ForceOpenSpecialOffer() => DevQuestion.Ask("지정 스페셜상품", "스페셜 오퍼 ID의 일부를 입력해주세요", part =>
    {
        if (SpecialOffers.Find(row => row.Id!.Contains(part))?.Id is not { } id) return;
        // Replaces the hours or end date that came with the offer, so even one outside its dates
        // runs this long.
        var duration = TimeSpan.FromHours(Level.IsReached(SHORT_OFFER_STAGE) ? 3 : 6);
        Force(SpecialOfferArgsDic[id].Priority != 0 ? limited : special, new(id, duration));
    });

    [DevCommand(DEV_GROUP, "스페셜상품 노출 초기화")]
    public void ForceRemoveSpecialOffer()
    {
        ClearShownOffer();
        ForceFinishSpecialOffer();
    }

    [DevCommand(DEV_GROUP, "한정상품 노출 초기화")]
    public void ForceRemoveLimitedOffer()
    {
        ClearShownOffer();
        // Both lists must go, because FindLimitedOfferItem passes over an offer that is listed as
        // finished or whose products all count as sold.
        ClearSoldLimitedOfferPids();
        ClearPurchaseFinishedLimitedOfferIds();
        ForceFinishLimitedOffer();
    }

    [DevCommand(DEV_GROUP, "스페셜상품 종료")]
    public void ForceFinishSpecialOffer()
    {
        // Moves the start back 168 hours, beyond the 48 that FindSpecialOfferItem demands.
        special.Forget();
        new SpecialOfferEnd().Dispatch();
    }

    [DevCommand(DEV_GROUP, "한정상품 종료")]
    public void ForceFinishLimitedOffer()
    {
        limited.Forget();
        new LimitedOfferEnd().Dispatch();
    }

    [DevCommand(DEV_GROUP, "결제상품 타임머신 시간확인")]
    public void OfferTimemachineNowForTest() => ShowTime($"{(long)BasicStorage.TimeAdjustForDev.TotalMinutes:+0;-0;0}분");

    [DevCommand(DEV_GROUP, "결제상품 타임머신")]
    public IEnumerator OfferTimemachineChangeForTest() => DevQuestion.Ask("결제상품 시간 변경", "+- 분단위", input =>
    {
        // The input is added to the present shift: 60 and then -15 leave +45.
        if (!int.TryParse(input, out var minutes) || minutes is < -LONGEST_SHIFT_MINUTES or > LONGEST_SHIFT_MINUTES) return;
        BasicStorage.TimeAdjustForDev += TimeSpan.FromMinutes(minutes);
        StorageModule.SaveNow<BasicStorage>();
        OfferTimemachineNowForTest();
    });

    [DevCommand(DEV_GROUP, "결제상품 타임머신 초기화")]
    public void OfferTimemachineResetForTest()
    {
        BasicStorage.TimeAdjustForDev = TimeSpan.Zero;
        StorageModule.SaveNow<BasicStorage>();
        ShowTime("+0 분");
    }

    static void ShowTime(string title) => BasicDialog.Show(title, $"{OfferClock.Now}", I18N.GetText("btn_ok"), DialogOptions.AutoClose);

    void Force(OfferSlot slot, Choice? choice)
    {
        if (!Begin(slot, choice)) return;
        // Drops an earlier wait, so that two forced offers don't both open.
        dialogOpenChore.SafeCancel();
        dialogOpenChore = Chore.Create(OpenInQuietTown(slot));
        dialogOpenChore.Execute();
    }

    IEnumerator OpenInQuietTown(OfferSlot slot)
    {
        // Waits before the first check too, then until the arrival sequence has ended and no
        // dialog is open. OpenDialog checks the sale again, since the offer may have ended
        // meanwhile.
        do yield return WaitFor.GameSeconds(1);
        while (GameSystem.FindModule<TownPopupSequenceModule>() is not { Current: TownPopupSequenceModule.Sequence.End } arrival
            || arrival.CheckWait(debug: false) || dialogModule.GetDialogCount() > 0);
        yield return OpenDialog(slot);
    }
}
