using System.Collections;

namespace Workbench;

/// <summary>The pair beside a dialog, again and again.</summary>
public class PairDemo : EngineComponent
{
    /// <summary>Over the picture behind them and under the dialogs.</summary>
    const int ORDER_UNDER_DIALOGS = 20;

    [Managed] readonly UICharacterEffect pair = new();
    [Managed] Chore? chore;

    protected override void OnInitialized()
    {
        pair.Setup();
        chore = Chore.Execute(Talk);
    }

    [Handler]
    void Handle(Execution.Quitting msg) => pair.Cleanup();

    IEnumerator Talk()
    {
        while (true)
        {
            // A fresh save knows only one of the two.
            new UICharacterEffect.Show
            {
                ShowLeftForce = true, ShowRightForce = true, SortingOrder = ORDER_UNDER_DIALOGS,
                LeftAnimation = CharacterAnimation.AnimType.Talking3, RightAnimation = CharacterAnimation.AnimType.Thinking
            }.Dispatch();
            var dialog = BasicDialog.Show(
                "Ziriz", "The window display is nearly done! One more ribbon, and the whole street will stop to look.", I18N.GetText("btn_ok"),
                DialogOptions.AutoClose | DialogOptions.NoBackground);
            yield return dialog.WaitForInput();
            new UICharacterEffect.Hide().Dispatch();
            yield return dialog.WaitForClose();
            yield return WaitFor.GameSeconds(1);
        }
    }
}
