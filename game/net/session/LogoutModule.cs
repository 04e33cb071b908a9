using System.Collections;

namespace Varnok;

/// <summary>
/// Logs the player out or deletes the account, and the saved data with it. After a logout the data waits for the next login, which deletes it
/// when it is into another account.
/// </summary>
public class LogoutModule : Module
{
    /// <summary>How many seconds the platform may take to log out.</summary>
    const float LOGOUT_TIMEOUT = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly ConnectionModule connectionModule = null!;

    /// <summary>Sent when the player has left the account, or its saved data was deleted, which leads back to the title.</summary>
    public class AccountCleared : MessageBase;

    public static IEnumerator LogoutFailedDialog() => BasicDialog.Wait(I18N.GetText("dialog_logoutFailed"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);

    /// <param name="unregister">Whether the account is deleted as well.</param>
    public IEnumerator Logout(bool unregister)
    {
        var login = ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: false);
        yield return login;
        if (!login.Value) yield break;

        var leaving = ChoreReturn.Call(Leave(unregister));
        yield return new InputBlockingChore(leaving, isSeen: true);
        if (!leaving.Value)
        {
            yield return LogoutFailedDialog();
            // The account may be gone all the same, if only a reply was lost or only the platform refused. A new login tells.
            GameSystem.FindModule<ServerModule>()?.Close();
            yield return WaitFor.Update();
            yield return ServerModule.TryOpen();
            yield break;
        }
        new AccountCleared().Dispatch();
        Log("FINISHED");
        connectionModule.Open();
        Log("CONNECTION OPEN");
    }

    public void DataMakeDefault()
    {
        serverModule.Close();
        LocalSaves.Wipe();
    }

    static void Log(string text)
    {
        if (!GameSystem.IsConfigCase("Variant", "Live")) LogSystem.Info("LOGOUT : " + text);
    }

    IEnumerator<ChoreReturn<bool>> Leave(bool unregister)
    {
        // A new login sends all waiting reports and backs up all saves, since the next account may delete them.
        StorageModule.SaveAllNow();
        serverModule.Close();
        Log("SERVER CLOSED");
        yield return ChoreReturn.Control(WaitFor.Update());
        Log("SERVER OPEN");
        yield return ChoreReturn.Control(ServerModule.TryOpen());
        if (!ConnectionModule.IsConnectable())
        {
            Log("SERVER OPEN EXPIRED");
            yield return false;
        }
        Log("SERVER OPENED");

        SyncStorage.LeavingUserId = serverModule.UserId;
        StorageModule.SaveNow<SyncStorage>();
        if (unregister)
        {
            var cancel = new CancelMembershipReq();
            yield return ChoreReturn.Control(WaitFor.Reply(cancel));
            if (cancel.AccountState == AccountState.Active) yield return false;
        }
        var answer = WaitFor.Messages();
        answer.Kind<LuskModule.LogoutFinished>();
        answer.Expire(LOGOUT_TIMEOUT);
        if (unregister) luskModule.UnregisterService();
        else luskModule.Logout();
        Log("Lusk LOGOUT");
        yield return ChoreReturn.Control(answer);
        if (answer.Message is not LuskModule.LogoutFinished { ErrorCode: QoErrorCode.Success })
        {
            Log("Lusk LOGOUT FAILED");
            yield return false;
        }
        Log("Lusk LOGOUTED");
        if (unregister)
        {
            DataMakeDefault();
            Log("DATA CLEAR");
        }
        yield return true;
    }

    [Handler]
    void Handler(LuskModule.AccountChanged msg)
    {
        DataMakeDefault();
        new AccountCleared().Dispatch();
    }

    [DevCommand("Varnok Account")] void DevLogout() => luskModule.Logout();
    [DevCommand("Varnok Account")] void DevUnregisterService() => luskModule.UnregisterService();
    [DevCommand("Varnok Account")] void DevCheckMaintenance() => Chore.Execute(CheckMaintenance);

    IEnumerator CheckMaintenance()
    {
        yield return WaitFor.Reply(new LuskModule.IsMaintenanceReq());
        BasicDialog.Show("점검 여부", luskModule.IsMaintenance ? "점검 중" : "점검 아님", "확인", DialogOptions.AutoClose);
    }
}
