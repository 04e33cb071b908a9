using System.Collections;

namespace Workbench;

/// <summary>Shows the pair beside a dialog, over and over.</summary>
public class PairDemo : EngineComponent
{
    /// <summary>The pair's drawing order: above the background picture and below dialogs.</summary>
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
            // Both have to be forced to show, since a new player knows only one of them.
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
