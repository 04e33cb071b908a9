/*
 * Asks the player a question or shows a notice, and keeps the answer on the returned dialog. The
 * public Show overloads fill in missing values and end in the private Show, which sets the
 * properties and queues the dialog with DialogModule. OnSetup later writes the button texts into
 * the template, and the handlers turn clicks into Confirm or Cancel.
 */
using System.Collections;

namespace Varnok;

/// <summary>The usual dialog with a text and one or two buttons. Its cross counts as the second button.</summary>
public class BasicDialog : TextDialogBase
{
    public string OkButton { get; set; } = "";
    public string CancelButton { get; set; } = "";
    public string? OverrideTemplate { get; set; }

    public override string TemplateName => OverrideTemplate ?? "UI/BasicDialog";

    public static BasicDialog Show(string content, string ok, DialogOptions options) => Show("", content, ok, "", null, options);
    public static BasicDialog Show(string title, string content, string ok, DialogOptions options) => Show(title, content, ok, "", null, options);

    public static BasicDialog Show(string title, string content, string ok, string cancel, DialogOptions options) =>
        Show(title, content, ok, cancel, null, options);

    public static BasicDialog Show(string title, string content, string ok, string cancel, string? templateName, DialogOptions options) =>
        Show(new BasicDialog(), title, content, ok, cancel, templateName, options);

    public static BasicDialog Show(string title, string content, string ok, string cancel, string? templateName, string popupOpenSound, DialogOptions options) =>
        Show(new BasicDialog { PopupOpenSound = popupOpenSound }, title, content, ok, cancel, templateName, options);

    /// <summary>Shows the dialog and waits until it has closed.</summary>
    public static IEnumerator Wait(string content, string ok, DialogOptions options) => Wait("", content, ok, options);

    /// <summary>
    /// The dialog isn't returned, so callers who need the answer must use Show. Without
    /// DialogOptions.AutoClose a click only records the answer, and the wait goes on until
    /// something calls Close.
    /// </summary>
    public static IEnumerator Wait(string title, string content, string ok, DialogOptions options)
    {
        yield return Show(title, content, ok, options).WaitForClose();
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        // Dialog.OnSetup sets Tr and returns false when the template can't be spawned, so the
        // buttons must not be touched before this check.
        if (!base.OnSetup(parentTr)) return false;
        SetButton("OkButton", OkButton);
        SetButton("CancelButton", CancelButton);
        return true;
    }

    /// <summary>
    /// Everything is set before DialogModule gets the dialog, because TemplateName and the texts
    /// are read during setup.
    /// </summary>
    static BasicDialog Show(BasicDialog dialog, string title, string content, string ok, string cancel, string? templateName, DialogOptions options)
    {
        (dialog.Title, dialog.Content, dialog.OkButton, dialog.CancelButton) = (title, content, ok, cancel);
        (dialog.OverrideTemplate, dialog.Options) = (templateName, options);
        DialogModule.Show(dialog);
        return dialog;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    /// <summary>
    /// Reports the same type as the cancel button, so callers can't tell the two apart by
    /// CancelType.
    /// </summary>
    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
