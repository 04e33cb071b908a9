/*
 * Runs the clicks on the title's buttons, each as a chore that waits for its dialog, login or
 * curtain before it goes on. The town button ends by dispatching StartTownCall, which
 * AppStateModule turns into a state change, while the login button finishes in ArrangeButtons. The
 * handler of ConnectionModule.Updated opens dialogs from here too.
 */
using System.Collections;

namespace Varnok;

// The part of the title that handles its buttons and shows its dialogs.
public partial class TitleCanvasController
{
    [Handler("TitleCanvas/TownButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_TownButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The click that brings up the recommendation doesn't start the game. The dialog's method
        // stores the day, so another click on the same day gets past this check.
        if (connectionModule.IsUpdateRecommended && BasicStorage.LastUpdateRecommendedTime.DayOfYear != TimeModule.Now().DayOfYear)
        {
            yield return ShowUpdateRecommendDialog();
            yield break;
        }
        Funnel.Send("Game_Start");
        // The screen is covered before the call goes out, so the title isn't seen while the state
        // changes.
        yield return TransitionManager.TransitionOnWithInputBlock(null, TransitionType.Focus, false);
        new AppStateModule.StartTownCall().Dispatch();
    }

    [Handler("TitleCanvas/LoginButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_LoginButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        if (luskModule.IsMaintenance)
        {
            var notice = ClosableDialog.Show(I18N.GetText("desc_maintenance_title"), I18N.GetText("desc_maintenance"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);
            yield return notice.WaitForClose();
        }
        else if (connectionModule.IsUpdateRequired) yield return ShowUpdateDialog();
        else
        {
            yield return ConnectionModule.WaitForLoginReturn(true);
            ArrangeButtons();
        }
    }

    [Handler("TitleCanvas/AccountButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_AccountButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        yield return AccountLinking.Ask(luskModule, false);
        if (luskModule.IsSnsConnected(QoSnsType.FaceBook)) TextExForLocalize.SetLocalizedText(facebookAccountButtonText, "btn_optionFacebookLogined");
    }

    static IEnumerator ShowUpdateDialog() => ConnectionModule.AskForUpdate("desc_needUpdateClient");

    /// <summary>Recommends an update and notes the day, since this is shown once a day.</summary>
    static IEnumerator ShowUpdateRecommendDialog()
    {
        // This method has no yield of its own, so the day is saved as soon as it is called, before
        // the returned dialog routine runs.
        BasicStorage.LastUpdateRecommendedTime = TimeModule.Now();
        StorageModule.Save<BasicStorage>();
        return ConnectionModule.AskForUpdate("desc_recommendUpdateClient");
    }

    static void ShowMaintenanceDialog()
    {
        // Only the Live variant shows the translated maintenance text. Others say that the client
        // is newer than the server.
        var text = GameSystem.IsConfigCase("Variant", "Live")
            ? I18N.GetText("desc_maintenance") : "클라이언트 버전이 서버보다 높습니다.\n서버 업데이트를 요청해주세요.";
        BasicDialog.Show("", text, I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }
}
