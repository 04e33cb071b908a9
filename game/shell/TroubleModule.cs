namespace Varnok;

/// <summary>
/// Tells the player of trouble that the game lives through, such as a damaged save: each text once a run, at the title or in the town,
/// when nothing else is going on. Anybody may send a <see cref="Report"/>, from the first moment on.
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

    // This module is there before the storages load, so before those that it asks.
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
