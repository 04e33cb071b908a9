using System.Collections;

namespace Varnok;

/// <summary>The way out of a play.</summary>
public class StageMenuCanvasController : Module
{
    [SceneObject("UIRoot/StageMenuCanvas")] readonly RectTransform canvas = null!;

    /// <summary>Asks whether the player wants to leave the stage.</summary>
    public class LeaveCall : MessageBase;

    public override void OnRegistered() => canvas.SetActive(true);
    public override void OnUnregistering() => canvas.SetActive(false);

    [Handler("StageMenuCanvas/MenuButton")]
    void Handler(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick", 1, 0);
        new LeaveCall().Dispatch();
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(LeaveCall call)
    {
        // The cross and Escape answer like the second button: they must not cost the stage.
        var dialog = BasicDialog.Show("", I18N.GetText("dialog_quitGame"), I18N.GetText("btn_quit"), I18N.GetText("btn_continue"), DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        if (dialog.IsConfirmed) new AppStateModule.ExitCall().Dispatch();
    }
}
