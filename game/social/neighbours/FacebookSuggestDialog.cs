using System.Collections;

namespace Varnok;

/// <summary>
/// Invites the player to link a social network and meet the neighbours. Saves how often and when it was shown, by which the town decides
/// when to show it again.
/// </summary>
public class FacebookSuggestDialog : Dialog
{
    /// <summary>The switch of the configuration that stops this invitation.</summary>
    public const string NO_INVITATION = "NoInvitation";

    [Injection] readonly LuskModule luskModule = null!;

    bool isLinking;

    public override string TemplateName => "UI/FacebookSuggestDialog";

    public static FacebookSuggestDialog Show()
    {
        var dialog = new FacebookSuggestDialog { Options = DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetTextId("Image/DescText", EnginePlatform.IsAndroid ? "dialog_facebookConnectNeededShort" : "desc_facebookSaveProgress");
        SetTextId("OkButton/Text", EnginePlatform.IsAndroid ? "btn_optionFacebookLogin" : AccountLinking.LabelId(luskModule));
        BasicStorage.LastFacebookSuggestTime = TimeModule.Now();
        BasicStorage.FacebookSuggestCount++;
        StorageModule.Save<BasicStorage>();
        return true;
    }

    protected override void OnBackgroundTouched()
    {
        if (!isLinking) base.OnBackgroundTouched();
    }

    protected override void OnBackKey()
    {
        if (!isLinking) base.OnBackKey();
    }

    [Handler("./OkButton")]
    IEnumerator Handler_OkButton(InputAssistant.Clicked msg)
    {
        if (isLinking) yield break;
        SoundModule.PlaySound("ButtonClick");
        isLinking = true;
        yield return AtEnd.GiveBack(() => isLinking = false);
        yield return AccountLinking.Ask(luskModule, addAppleLoginType: false, onLinked: () => Confirm(DialogConfirmType.Ok));
    }

    [Handler("./CloseButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg)
    {
        if (!isLinking) CancelByButton(DialogCancelType.Cancel);
    }
}
