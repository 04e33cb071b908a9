using System.Collections;

namespace Varnok;

/// <summary>Links the account, which is how the player meets the neighbours.</summary>
public static class AccountLinking
{
    /// <summary>What the button says: whoever came with the phone's own account has no progress to lose.</summary>
    public static string LabelId(LuskModule luskModule) => luskModule.CurrentLoginType == QoLoginType.Apple ? "btn_optionFacebookLogin" : "btn_saveProgress";

    /// <summary>Waits for the platform and tells the player how it went; ends at once when the platform refuses.</summary>
    /// <param name="onLinked">Called before the player is told.</param>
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
