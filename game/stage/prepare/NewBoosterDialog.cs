namespace Varnok;

/// <summary>Introduces a booster (0 to 2) or a tool (3 to 5) that the player can use from now on, but doesn't give any.</summary>
public class NewBoosterDialog : BoosterDialog
{
    public override string TemplateName => "UI/NewBoosterDialog";

    public static NewBoosterDialog Show(int boosterIndex, DialogOptions options)
    {
        var dialog = new NewBoosterDialog { BoosterIndex = boosterIndex, Options = options, PopupOpenSound = "PopUpShow01" };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetTextId("DescText", DescriptionId);
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
}
