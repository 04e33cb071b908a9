using System.Collections;

namespace Varnok;

/// <summary>The way out of a play.</summary>
public class StageMenuCanvasController : Module
{
    [SceneObject("UIRoot/StageMenuCanvas")] readonly RectTransform canvas = null!;
    [Injection] readonly Stage stage = null!;
    BasicDialog? question;

    /// <summary>Asks whether the player wants to leave the stage.</summary>
    public class LeaveCall : MessageBase;

    public override void OnRegistered() => canvas.SetActive(true);
    public override void OnUnregistering() => canvas.SetActive(false);

    [Handler("StageMenuCanvas/MenuButton")]
    void Handler(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        new LeaveCall().Dispatch();
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(LeaveCall call)
    {
        if (stage.IsFinished) yield break;
        // The cross and Escape answer like the second button: they must not cost the stage.
        var dialog = question = BasicDialog.Show("", I18N.GetText("dialog_quitGame"), I18N.GetText("btn_quit"), I18N.GetText("btn_continue"), DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        question = null;
        if (dialog.IsConfirmed) new AppStateModule.ExitCall().Dispatch();
    }

    /// <summary>The end asks its own question; leaving before it would throw a win away.</summary>
    [Handler]
    void Handler(Stage.Finished msg)
    {
        question?.Cancel(DialogCancelType.Close);
        canvas.SetActive(false);
    }

    [Handler] void Handler(Stage.Continue msg) => canvas.SetActive(true);
}
