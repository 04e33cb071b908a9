using System.Collections;

namespace Varnok;

/// <summary>Ties the player's progress to an account that other devices know.</summary>
public static class AccountLink
{
    /// <summary>Waits for the platform and tells the player how it went; ends at once when the platform refuses.</summary>
    public static IEnumerator Ask(LuskModule luskModule, bool addAppleLoginType)
    {
        var answer = WaitFor.Message<LuskModule.AccountLinkResult>();
        if (!luskModule.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType))
        {
            answer.Cancel();
            yield break;
        }
        yield return answer;
        var isLinked = answer.Message.Result;
        if (isLinked) new MailModule.CheckMail { Count = 5, Interval = 3 }.Dispatch();
        yield return BasicDialog.Wait(I18N.GetText(isLinked ? "dialog_facebookConnected" : "dialog_facebookConnectFailed"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }
}
