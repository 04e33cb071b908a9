namespace Varnok;

/// <summary>
/// Tells the player about problems that the game survives, such as a damaged save. Each text appears once per run, at the title or in
/// the town, when nothing else is going on. Any code may send a <see cref="Report"/>, from the very start.
/// </summary>
public class TroubleModule : Module
{
    readonly HashSet<string> reported = [];
    readonly Queue<string> untold = [];

    public class Report : MessageBase
    {
        public required string TextId;
    }

    public override void Update()
    {
        if (untold.Count == 0 || !IsQuietMoment()) return;
        BasicDialog.Show(I18N.GetText("dialog_notice"), I18N.GetText(untold.Dequeue()), I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }

    // This module exists before the others that it asks, because problems can occur while the saves are loaded.
    static bool IsQuietMoment() =>
        GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Title or AppStateModule.State.Town, IsTravelling: false }
        && GameSystem.FindModule<TransitionModule>() is { State: TransitionState.In }
        && GameSystem.FindModule<InputBlockModule>() is { IsBlocked: false }
        && GameSystem.FindModule<DialogModule>()?.GetDialogCount() == 0;

    void Note(string textId)
    {
        if (reported.Add(textId)) untold.Enqueue(textId);
    }

    [Handler] void Handler(Report msg) => Note(msg.TextId);
    [Handler] void Handler(StorageModule.Damaged msg) => Note("desc_saveDamaged");
    [Handler] void Handler(StorageModule.Unwritable msg) => Note("desc_saveFailed");
}
