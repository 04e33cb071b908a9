namespace Workbench;

/// <summary>Knows which dialogs and hosts' scenes have shown in this run of the game.</summary>
sealed class PopUps
{
    readonly HashSet<string> seen = [];
    Dialog? front;

    public string[] Seen => [.. seen];

    /// <summary>"MagicBoxDialog"; the plain questions and notices have their text.</summary>
    public static string NameOf(Dialog dialog) =>
        dialog is TextDialogBase { Content: { Length: > 0 } text } ? $"{Path.GetFileName(dialog.TemplateName)} \"{text}\"" : Path.GetFileName(dialog.TemplateName);

    /// <summary>To be called in each frame.</summary>
    public void Look()
    {
        if (GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true, LastEventCutscene: { Length: > 0 } scene }) seen.Add(scene);
        if (DialogModule.FocusedDialog is not { IsVisible: true } dialog || dialog == front) return;
        front = dialog;
        seen.Add(NameOf(dialog));
    }
}
