using System.Collections;

namespace Varnok;

/// <summary>Will log out and delete accounts.</summary>
public class LogoutModule : Module
{
    /// <summary>What the player had on this device is gone; the title shows again.</summary>
    public class AccountCleared : MessageBase;

    /// <summary>Leaving an account wipes the saves, and no server keeps a copy of them yet: it changes nothing, and says that it failed.</summary>
    /// <param name="unregister">Deletes the account, too.</param>
    public IEnumerator Logout(bool unregister) => LogoutFailedDialog();

    public static IEnumerator LogoutFailedDialog() => BasicDialog.Wait(I18N.GetText("dialog_logoutFailed"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);
}
