using System.Collections;

namespace Varnok;

/// <summary>Asks for the value that a developer's command needs.</summary>
public static class DevQuestion
{
    /// <param name="use">Called with the text, if one was written and confirmed.</param>
    /// <param name="proposal">The text that is in the field at first.</param>
    public static IEnumerator Ask(string title, string question, Action<string> use, string proposal = "")
    {
        var dialog = InputDialog.Show(title, question, "확인", "취소", DialogOptions.AutoClose);
        dialog.Input = proposal;
        yield return dialog.WaitForClose();
        if (dialog is { IsConfirmed: true, Input: { Length: > 0 } input }) use(input);
    }
}
