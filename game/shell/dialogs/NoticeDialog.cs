namespace Varnok;

/// <summary>A dialog with a text and no buttons. It closes after a time, by a touch beside it or by Escape.</summary>
public class NoticeDialog : TextDialogBase
{
    public override string TemplateName => "UI/NoticeDialog";

    public static NoticeDialog Show(string content, DialogOptions options) => Show("", content, 0, options);
    public static NoticeDialog Show(string title, string content, DialogOptions options) => Show(title, content, 0, options);
    public static NoticeDialog Show(string content, float autoClose, DialogOptions options) => Show("", content, autoClose, options);

    /// <param name="autoClose">The number of seconds after which the dialog closes by itself; 0 for never.</param>
    public static NoticeDialog Show(string title, string content, float autoClose, DialogOptions options)
    {
        var dialog = new NoticeDialog { Title = title, Content = content, AutoClose = autoClose, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }
}
