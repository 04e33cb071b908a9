/*
 * Shows a message that the player can accept with one button or dismiss with a cross. Show queues
 * the dialog with DialogModule, and the answer is read from the returned instance.
 */
namespace Varnok;

/// <summary>A dialog with a text, one button and a cross, which cancels.</summary>
public class ClosableDialog : TextDialogBase
{
    public string OkButton { get; set; } = "";
    public string? OverrideTemplate { get; set; }

    public override string TemplateName => OverrideTemplate ?? "UI/CloseableDialog";

    public static ClosableDialog Show(string content, string ok, DialogOptions options) => Show("", content, ok, null, options);
    public static ClosableDialog Show(string title, string content, string ok, DialogOptions options) => Show(title, content, ok, null, options);

    /// <summary>
    /// The fourth string is the template here, whereas in BasicDialog.Show it is the text of the
    /// cancel button.
    /// </summary>
    public static ClosableDialog Show(string title, string content, string ok, string? templateName, DialogOptions options)
    {
        var dialog = new ClosableDialog { Title = title, Content = content, OkButton = ok, OverrideTemplate = templateName, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        // A template without this label is accepted, and OkButton is then not shown.
        if (Tr.FindChildByPath<Text>("OkButton/Text") is { } text) TextExForLocalize.SetText(text, OkButton);
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    /// <summary>
    /// Dialog.Close sets the same type when nobody has answered, so CancelType doesn't prove that
    /// the cross was clicked.
    /// </summary>
    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
