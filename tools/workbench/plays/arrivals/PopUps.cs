namespace Workbench;

/// <summary>Remembers which dialogs and hosts' scenes have been shown in this run of the game.</summary>
sealed class PopUps
{
    readonly HashSet<string> seen = [];
    Dialog? front;

    public string[] Seen => [.. seen];

    /// <summary>The name of a dialog, such as "MagicBoxDialog". Plain questions and notices have their text added.</summary>
    public static string NameOf(Dialog dialog) =>
        dialog is TextDialogBase { Content: { Length: > 0 } text } ? $"{Path.GetFileName(dialog.TemplateName)} \"{text}\"" : Path.GetFileName(dialog.TemplateName);

    /// <summary>Notes what is shown now; to be called in each frame.</summary>
    public void Look()
    {
        if (GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true, LastEventCutscene: { Length: > 0 } scene }) seen.Add(scene);
        if (DialogModule.FocusedDialog is not { IsVisible: true } dialog || dialog == front) return;
        front = dialog;
        seen.Add(NameOf(dialog));
    }
}
