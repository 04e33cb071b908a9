using System.Collections;

namespace Varnok;

/// <summary>The town's button for the piggy bank. Its picture shows how full the bank is.</summary>
public class PiggyBankMenu : OfferMenuSlot
{
    const string TEMPLATE = "Town/Menu/PiggyBank";

    [Injection] readonly PiggyBankModule piggyBankModule = null!;

    /// <summary>Asks to show or hide the button, after a bank may have opened, closed or got more time.</summary>
    public class UpdateVisible : MessageBase;

    [TemplatePool(TEMPLATE, CANVAS, "PiggyBank")] public override RectTransform RectTr { get; set; } = null!;
    [TemplatePool(TEMPLATE, CANVAS, "PiggyBank")] public override Button Button { get; set; } = null!;

    protected override DateTime EndTime => BasicStorage.PiggyBankExpireTime;

    public override bool IsDisplayable() => piggyBankModule.GetPid().Length > 0 && !piggyBankModule.IsExpired();

    protected override void Redraw()
    {
        base.Redraw();
        if (piggyBankModule.GetItem() is { } row) PiggyGauge.ShowStep(RectTr, PiggyGauge.StepOf(PiggyBankModule.CurrentCoin, row.ArgMin, row.ArgMax));
    }

    protected override void OnLapsed()
    {
        if (HasRunOut) piggyBankModule.UpdatePiggyBank();
    }

    [Handler("TownMenuCanvas/PiggyBank")]
    IEnumerator Handler(InputAssistant.Clicked msg) => Open(new PiggyBankModule.OpenDialogReq { FromButton = true });

    [Handler] void Handler(UpdateVisible msg) => RefreshVisible();
}
