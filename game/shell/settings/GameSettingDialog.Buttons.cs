/*
 * Turns clicks and messages into changes of the settings. Simple buttons go through Change, which
 * ignores them during an animation, plays the click, applies the change and refreshes the panel.
 * Buttons that must wait for an answer are routines that make the same IsMoving test themselves
 * and then wait for a dialog or the platform. Each way of closing ends in CloseIfOpen, so a
 * request during an animation is dropped, not queued.
 */
using System.Collections;

namespace Varnok;

// The part of the settings that handles its buttons.
public partial class GameSettingDialog
{
    [Handler]
    IEnumerator Handler(DialogShowCall msg)
    {
        if (!IsMoving) yield return OpenMenu();
    }

    [Handler]
    IEnumerator Handler(BackKeyModule.CloseCostumDialogCall msg) => CloseIfOpen();

    [Handler("CustomDialogCanvas/Background")]
    IEnumerator Handler_Background(InputAssistant.PointerClicked msg) => CloseIfOpen();

    [Handler("CustomDialogCanvas/CloseButton")]
    IEnumerator Handler_CloseButton(InputAssistant.Clicked msg)
    {
        // CloseIfOpen makes its own tests, so this one only keeps a hidden panel from clicking.
        if (IsActive()) SoundModule.PlaySound("ButtonClick");
        return CloseIfOpen();
    }

    /// <summary>
    /// The button shown stands for the current value, so a click on "On" switches the music off:
    /// Value is true for mute. The effects and haptic buttons work the same way.
    /// </summary>
    [Handler("CustomDialogCanvas/BGMOnButton")]
    void Handler_BGMOn(InputAssistant.Clicked msg) => Change(() => new SoundModule.MuteBGMCall { Value = true }.Dispatch());

    [Handler("CustomDialogCanvas/BGMOffButton")]
    void Handler_BGMOff(InputAssistant.Clicked msg) => Change(() => new SoundModule.MuteBGMCall { Value = false }.Dispatch());

    [Handler("CustomDialogCanvas/FXOnButton")]
    void Handler_FXOn(InputAssistant.Clicked msg) => Change(() => new SoundModule.MuteSoundCall { Value = true }.Dispatch());

    [Handler("CustomDialogCanvas/FXOffButton")]
    void Handler_FXOff(InputAssistant.Clicked msg) => Change(() => new SoundModule.MuteSoundCall { Value = false }.Dispatch());

    [Handler("CustomDialogCanvas/HapticOnButton")]
    void Handler_HapticOn(InputAssistant.Clicked msg) => Change(() => HapticModule.HapticMuteStatus = true);

    [Handler("CustomDialogCanvas/HapticOffButton")]
    void Handler_HapticOff(InputAssistant.Clicked msg) => Change(() => HapticModule.HapticMuteStatus = false);

    /// <summary>
    /// Unlike the mute flags above, Enabled isn't inverted: "On" sets it to false.
    /// </summary>
    [Handler("CustomDialogCanvas/NotificationOnButton")]
    void Handler_NotificationOn(InputAssistant.Clicked msg) => Change(() => localPushModule.Enabled = false);

    [Handler("CustomDialogCanvas/NotificationOffButton")]
    void Handler_NotificationOff(InputAssistant.Clicked msg) => Change(() => localPushModule.Enabled = true);

    [Handler("CustomDialogCanvas/CreditButton")]
    void Handler_CreditButton(InputAssistant.Clicked msg) => Change(() => new BGMPlayerCanvasController.ShowCall().Dispatch());

    [Handler("CustomDialogCanvas/LuskButton")]
    void Handler_LuskButton(InputAssistant.Clicked msg) => Change(luskModule.ShowPlate);

    [Handler("CustomDialogCanvas/FacebookLinkButton")]
    void Handler_FacebookLinkButton(InputAssistant.Clicked msg) => Change(OpenOfficialFacebookUrl);

    [Handler("CustomDialogCanvas/YoutubeButton")]
    void Handler_YoutubeButton(InputAssistant.Clicked msg) => Change(() => Application.OpenAddress(AppKey.VIDEO_CHANNEL_URL));

    [Handler("CustomDialogCanvas/LanguageButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_LanguageButton(InputAssistant.Clicked msg)
    {
        if (IsMoving) yield break;
        SoundModule.PlaySound("ButtonClick");
        var dialog = LanguageDialog.Show(DialogOptions.AutoClose);
        // The settings are hidden behind this dialog and come back in the new language.
        yield return dialog.WaitForInput();
        if (!dialog.IsConfirmed) yield break;
        // The dialog object only tells whether the player confirmed; the chosen language is read
        // from storage.
        var language = BasicStorage.GetLangCode();
        // The language must change before UpdateButtons, which uses I18N.Code to decide whether
        // there is an official page to link to.
        I18N.ChangeLanguage(language);
        luskModule.SetLocale(I18N.GetQoLocale(language));
        new LocalPushModule.ResetAll().Dispatch();
        UpdateButtons();
    }

    [Handler("CustomDialogCanvas/CouponButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_CouponButton(InputAssistant.Clicked msg)
    {
        if (IsMoving) yield break;
        SoundModule.PlaySound("ButtonClick");
        var notYet = I18N.GetText("dialog_develop");
        var dialog = InputDialog.Show(I18N.GetText("dialog_enterCoupon"), notYet, I18N.GetText("btn_ok"), I18N.GetText("btn_cancel"), DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        // Codes can't be redeemed yet, and players who have entered one must be told.
        if (dialog is { IsConfirmed: true, Input.Length: > 0 }) NotificationModule.ShowMessage(notYet, clearQueue: true);
    }

    [Handler("CustomDialogCanvas/FacebookAccountButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_FacebookAccountButton(InputAssistant.Clicked msg)
    {
        if (IsMoving) yield break;
        SoundModule.PlaySound("ButtonClick");
        SetLinkable(false);
        // Set up before the wait, so that the button recovers even when the platform refuses and
        // Ask ends at once. UpdateButtons makes it clickable again, or hides it if the account is
        // now linked.
        yield return AtEnd.GoOn(UpdateButtons);
        yield return AccountLinking.Ask(luskModule, true);
    }

    [Handler("CustomDialogCanvas/LogOutButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_LogOutButton(InputAssistant.Clicked msg) => AskToLeaveAccount(I18N.GetText("desc_askLogout"), false);

    [Handler("CustomDialogCanvas/Leave", ChoreScheme.SingleManaged)]
    IEnumerator Handler_Leave(InputAssistant.PointerDown msg) =>
        AskToLeaveAccount(I18N.GetText("desc_withdrawalNotice2") + "\n" + I18N.GetText("desc_withdrawalNotice3"), true);

    /// <summary>
    /// Asks for confirmation and then logs out; deletes is handed on to Logout and is true only for
    /// the "Leave" button. Without an account nothing happens, by the same HasAccount test that
    /// hides both buttons.
    /// </summary>
    IEnumerator AskToLeaveAccount(string text, bool deletes)
    {
        if (IsMoving || !HasAccount) yield break;
        SoundModule.PlaySound("ButtonClick");
        var question = BasicDialog.Show("", text, I18N.GetText("btn_ok"), I18N.GetText("btn_cancel"), DialogOptions.AutoClose);
        yield return question.WaitForClose();
        // Logging out leads to the title and ends this module, so the routine must run outside of it.
        if (question.IsConfirmed) Chore.Execute(logoutModule.Logout(deletes));
    }

    IEnumerator CloseIfOpen()
    {
        // The panel stays active until its closing animation ends, so IsActive alone would let a
        // second click start the closing again.
        if (IsActive() && !IsMoving) yield return CloseMenu();
    }

    /// <summary>
    /// UpdateButtons reads the values right after the change, so a switch shows its new state only
    /// if the change has taken effect by the time the action returns.
    /// </summary>
    void Change(Action change)
    {
        if (IsMoving) return;
        SoundModule.PlaySound("ButtonClick");
        change();
        UpdateButtons();
    }
}
