using System.Collections;

namespace Varnok;

/// <summary>Links the player's account to a social network, through which players meet their neighbours.</summary>
public static class AccountLinking
{
    /// <summary>Returns the id of the button's text. Players who logged in with their phone's account have no progress to lose.</summary>
    public static string LabelId(LuskModule luskModule) => luskModule.CurrentLoginType == QoLoginType.Apple ? "btn_optionFacebookLogin" : "btn_saveProgress";

    /// <summary>Links the account and tells the player whether it worked. Ends at once when the platform refuses.</summary>
    /// <param name="onLinked">Called after success, before the player is told.</param>
    public static IEnumerator Ask(LuskModule luskModule, bool addAppleLoginType, Action? onLinked = null)
    {
        var answer = WaitFor.Message<LuskModule.AccountLinkResult>();
        if (!luskModule.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType))
        {
            answer.Cancel();
            yield break;
        }
        yield return answer;
        var isLinked = answer.Message.Result;
        if (isLinked)
        {
            new MailModule.CheckMail { Count = 5, Interval = 3 }.Dispatch();
            onLinked?.Invoke();
        }
        var notice = I18N.GetText(isLinked ? "dialog_facebookConnected" : "dialog_facebookConnectFailed");
        yield return BasicDialog.Wait(notice, I18N.GetText("btn_ok"), DialogOptions.AutoCloseChildDialog);
    }
}
