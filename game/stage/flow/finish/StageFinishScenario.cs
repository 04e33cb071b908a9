using System.Collections;

namespace Varnok;

/// <summary>What the player sees from the end of a play to the way out. It may be cleaned up at any moment.</summary>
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

    /// <summary>The dialog does not outlive the scenario.</summary>
    protected T Own<T>(T dialog) where T : Dialog
    {
        openDialog = dialog;
        return dialog;
    }

    protected IEnumerator WaitForClose(Dialog dialog) => Own(dialog).WaitForClose();

    /// <summary>A line of the partner that is spoken although the play is over.</summary>
    protected static void Say(string voice, float delay) => StageDirectorModule.PlayVoice(voice, delay, force: true, stoppable: false);
}
