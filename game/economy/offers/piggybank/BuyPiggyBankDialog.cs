/*
 * Displays a snapshot of the piggy bank that the caller passes in: the limits, the coins, the
 * product and its price. OnSetup derives the lock, the button's text, the gauge and the
 * description from these values, which don't change while the dialog is open. Only the countdown
 * asks PiggyBankModule. The guide button opens a help dialog that quotes the same limits.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the coins in the piggy bank, and sells them once there are enough. An empty bank can only be closed.</summary>
public class BuyPiggyBankDialog : OfferDialog
{
    [Injection] readonly PiggyBankModule piggyBankModule = null!;

    public int MinValue { get; init; }
    public int MaxValue { get; init; }
    public int CurValue { get; init; }
    public string ProductId { get; init; } = "";
    public string Price { get; init; } = "";

    /// <summary>Whether to show the progress bar; otherwise only the sum is shown.</summary>
    public bool ShowProgressBar { get; init; }

    public override string TemplateName => "UI/BuyPiggyBankDialog";

    public static BuyPiggyBankDialog Show(
        int minValue, int maxValue, int curValue, string productId, string price, bool showProgressBar, DialogOptions options) =>
        Show(new BuyPiggyBankDialog
        {
            MinValue = minValue,
            MaxValue = maxValue,
            CurValue = curValue,
            ProductId = productId,
            Price = price,
            ShowProgressBar = showProgressBar,
        }, options);

    /// <summary>
    /// This call does more than read: once the time is over, the module also extends or closes the
    /// bank.
    /// </summary>
    protected override string GetRemainTimeText() => piggyBankModule.GetRemainTimeText();

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        Tr.SetChildActiveByName("Title2", ProductId == PiggyBankModule.TYPE_A_PID);
        Tr.SetChildActiveByName("Title", ProductId == PiggyBankModule.TYPE_B_PID);

        // With a minimum of 3000, a bank of 2999 is locked and one of 3000 is not. A sum of 0 is
        // left unlocked, because the button then serves as a plain OK.
        var isLocked = CurValue != 0 && CurValue < MinValue;
        SetBuyable(Tr.FindChildByName("OkButton")!, !isLocked);
        Tr.SetChildActiveByName("Lock", isLocked);
        SetText("OkButton/GoldValueText", CurValue != 0 ? $"{I18N.GetText("btn_purchsePiggy")} {Price}" : I18N.GetText("btn_ok"));

        new PiggyGauge(Tr, MinValue, MaxValue).Show(CurValue);
        PiggyGauge.Write(Tr.FindChildByPath<Text>("SavedMoney/CoinNum")!, CurValue);
        // Both the bar and the sum are filled above, and the flag shows exactly one of them.
        Tr.SetChildActiveByName("Progress", ShowProgressBar);
        Tr.SetChildActiveByName("SavedMoney", !ShowProgressBar);
        var step = PiggyGauge.StepOf(CurValue, MinValue, MaxValue);
        PiggyGauge.ShowStep(Tr, step);
        // The step's number is part of the text id, so renumbering the steps would need matching
        // texts.
        SetTextId("Description", $"desc_piggyBank_step{(int)step}");
        return true;
    }

    IEnumerator Explain()
    {
        yield return TownCanvasController.Block();
        var help = ImageTemplateDialog.Show("UI/PiggyBankDescDialog", CHILD_OPTIONS);
        // The limits are written into the help dialog right after it is shown, as its text is a
        // format with two places for them.
        var guide = help.Tr.FindChildByPath<Text>("GuideText/Text")!;
        TextExForLocalize.SetLocalizedFormatText(guide, "desc_piggybank_4", I18N.GetNumber(MinValue), I18N.GetNumber(MaxValue));
        yield return help.WaitForClose();
    }

    /// <summary>
    /// Confirms without a "pid" parameter, unlike Choose, and does so for an empty bank as well.
    /// </summary>
    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./GuideButton")]
    IEnumerator Handler_GuideButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        return Explain();
    }
}
