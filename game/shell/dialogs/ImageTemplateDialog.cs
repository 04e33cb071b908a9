/*
 * The Show overloads end in the longest one, which creates the dialog and hands it to
 * DialogModule. The template, and whether the dialog appears with an animation, are chosen by the
 * caller.
 */
using System.Collections;

namespace Varnok;

/// <summary>A dialog that shows a picture. It closes after a time or when the player touches the screen beside it.</summary>
public class ImageTemplateDialog : Dialog
{
    string templateName = "";
    bool isInAnimation;

    public override string TemplateName => templateName;

    public static ImageTemplateDialog Show(string templateName, DialogOptions options) => Show(templateName, 0, true, options);
    /// <summary>
    /// The 0 means that the dialog doesn't close by itself.
    /// </summary>
    public static ImageTemplateDialog Show(string templateName, bool isInAnimation, DialogOptions options) => Show(templateName, 0, isInAnimation, options);
    public static ImageTemplateDialog Show(string templateName, float autoClose, DialogOptions options) => Show(templateName, autoClose, true, options);

    public static ImageTemplateDialog Show(string templateName, float autoClose, bool isInAnimation, DialogOptions options)
    {
        // Everything is set before DialogModule.Show, because that call already sets the dialog up
        // if there is a module.
        var dialog = new ImageTemplateDialog { templateName = templateName, isInAnimation = isInAnimation, AutoClose = autoClose, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override IEnumerator InAnimation()
    {
        Tr.SetActive(true);
        // Despite its name, ZoomOut2 is an opening animation, which shrinks the dialog from three
        // times its size. Without it the dialog just appears.
        if (isInAnimation) yield return DialogAnimation.ZoomOut2(Tr);
    }

    [Handler("./CloseButton", IsOptional = true)]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
