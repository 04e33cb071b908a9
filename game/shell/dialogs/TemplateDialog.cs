namespace Varnok;

/// <summary>A dialog that shows any template and handles the usual buttons, if the template has them.</summary>
public class TemplateDialog : Dialog
{
    string templateName = "";
    [Managed] Chore? timerChore;

    public override string TemplateName => templateName;

    public static TemplateDialog Show(string templateName, DialogOptions options)
    {
        var dialog = new TemplateDialog { templateName = templateName, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    public static Dialog Show(string templateName, string popupOpenSound, DialogOptions options)
    {
        var dialog = new TemplateDialog { templateName = templateName, PopupOpenSound = popupOpenSound, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>Sets a countdown that is stopped when the dialog ends.</summary>
    public void SetTimerChore(Chore c)
    {
        timerChore.SafeCancel();
        timerChore = c;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    /// <summary>Confirms the dialog when its OK button is only a picture.</summary>
    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.PointerClicked msg)
    {
        if (msg.SceneNode.GetComponent<Button>() == null) ConfirmByButton(DialogConfirmType.Ok);
    }

    [Handler("./OtherButton", IsOptional = true)]
    void Handler_OtherButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Other);

    [Handler("./ShareButton", IsOptional = true)]
    void Handler_ShareButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Other);

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
