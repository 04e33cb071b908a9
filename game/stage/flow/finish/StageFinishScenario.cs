using System.Collections;

namespace Varnok;

/// <summary>What the player sees between the end of a stage and leaving it. It may be cleaned up at any moment.</summary>
public abstract class StageFinishScenario : EntityBase
{
    [Injection] protected readonly Stage Stage = null!;
    [Injection] protected readonly StageData StageData = null!;
    [Injection] protected readonly StageFinishDirect FinishDirect = null!;
    Dialog? openDialog;

    protected StagePlayInfo PlayInfo => StageData.PlayInfo;

    protected override void OnCleanup()
    {
        if (openDialog is { IsInitialized: true }) openDialog.Close();
        openDialog = null;
    }

    /// <summary>Remembers a dialog, to close it when the scenario is cleaned up.</summary>
    protected T Own<T>(T dialog) where T : Dialog
    {
        openDialog = dialog;
        return dialog;
    }

    protected IEnumerator WaitForClose(Dialog dialog) => Own(dialog).WaitForClose();

    /// <summary>Lets the partner speak a line although the stage is over.</summary>
    protected static void Say(string voice, float delay) => StageDirectorModule.PlayVoice(voice, delay, force: true, stoppable: false);
}
