/*
 * Show creates the dialog with its texts and passes it to DialogModule, whose setup leads to
 * OnSetup, where the field and the labels are filled. The OK button and Enter both confirm, and
 * the cancel button cancels. The typed text stays in the input field itself, so Input is only a
 * view of it and no copy is kept.
 */
namespace Varnok;

/// <summary>A dialog that asks for a line of text, which the caller reads from <see cref="Input"/> after it was confirmed.</summary>
public class InputDialog : TextDialogBase
{
    InputField? inputField;

    public string OkButton { get; set; } = "";
    public string CancelButton { get; set; } = "";

    public string Input
    {
        // Before setup, or when the template has no such field, this gives an empty text and the
        // setter does nothing.
        get => inputField ? inputField.Text : "";
        set
        {
            if (inputField) inputField.Text = value;
        }
    }

    public override string TemplateName => "UI/InputDialog";

    /// <summary>
    /// The empty cancel label makes SetButton hide that button.
    /// </summary>
    public static InputDialog Show(string content, string ok, DialogOptions options) => Show("", content, ok, "", options);
    public static InputDialog Show(string title, string content, string ok, DialogOptions options) => Show(title, content, ok, "", options);

    public static InputDialog Show(string title, string content, string ok, string cancel, DialogOptions options)
    {
        var dialog = new InputDialog { Title = title, Content = content, OkButton = ok, CancelButton = cancel, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        inputField = Tr.FindChildByName<InputField>("InputField");
        // This empties the field at each setup, so a suggested text must be assigned after Show
        // has returned.
        Input = "";
        // The content also serves as the hint in the field, besides the content text that the base
        // class fills.
        if (Tr.FindChildByName<Text>("Placeholder") is { } placeholder) TextExForLocalize.SetText(placeholder, Content);
        if (Tr.FindChildByPath<Text>("OkButton/Text") is { } ok) TextExForLocalize.SetText(ok, OkButton);
        SetButton("CancelButton", CancelButton);
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    /// <summary>Confirms the dialog when the player presses Enter in the text field.</summary>
    [Handler("./InputField")]
    void Handler_InputField(InputAssistant.Submitted msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
