using System.Collections;

namespace Varnok;

/// <summary>Logs the player in, step by step as the title screen shows, and lets other modules wait for the server.</summary>
public partial class ConnectionModule : Module
{
    const float LOGIN_TIMEOUT = 5;

    readonly Updated updatedMsg = new();

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly TSEModule tseModule = null!;

    bool isDownloadCompleted;

    /// <summary>The server's message that the account is blocked; null once a session has opened.</summary>
    ServerModule.Closed? block;

    public enum ConnectionStep { None, Begin, LuskEntered, LuskAuthFinished, LuskLogined, ServerOpened }

    /// <summary>Why connecting failed. The player sees the number.</summary>
    public enum FailReason { None = -1, NotReachable = 1000, LuskLoginFailed, ServerLoginFailed, LuskModuleNotFound, IsMaintenance }

    /// <summary>Sent when the login has reached another step, or the server refused it.</summary>
    public class Updated : MessageBase
    {
        public bool IsUpdateRequired;
        public bool IsMaybeMaintenance;
    }

    /// <summary>Why the last platform login failed, which players can tell the support: "[code|step]", "[-1]" for no answer.</summary>
    public static string LastLuskCode { get; private set; } = "";

    /// <summary>Whether a login has ended, successful or not.</summary>
    public bool IsLoginTried { get; private set; }

    /// <summary>Whether a login of the current account has ended, successful or not.</summary>
    public bool IsLoginTriedCurrentAccount { get; private set; }
    public bool IsUpdateRequired { get; private set; }
    public bool IsUpdateRecommended { get; private set; }
    public bool IsMaybeMaintenance { get; private set; }
    public ConnectionStep CurrentStep { get; set; }

    /// <summary>
    /// True while reports to the server are waiting or the connection is repaired; new requests would fail or come too early.
    /// </summary>
    bool IsCatchingUp => serverModule.IsOpened && (tseModule.IsRepairing || GameSystem.FindModule<SyncReportModule>() is { IsJournalEmpty: false });

    public static bool IsConnectable() =>
        GameSystem.FindModule<LuskModule>() is { IsLogined: true, IsMaintenance: false } && GameSystem.FindModule<ServerModule>() is { IsOpened: true };

    /// <summary>Logs in and returns whether it worked. After a success, input stays blocked unless the parameter allows it.</summary>
    public static ChoreReturnEnumerator<bool> WaitForLoginReturn(bool allowInputIfSuccess) => ChoreReturn.Call(TryLoginChore(allowInputIfSuccess));

    public static IEnumerator<ChoreReturn<bool>> TryLoginChore(bool allowInputIfSuccess)
    {
        if (Application.Network == Reachability.None)
        {
            yield return ChoreReturn.Control(ShowNetworkFailedDialog(FailReason.NotReachable).WaitForClose());
            yield return false;
        }
        var message = GameSystem.FindModule<ServerModule>() is { IsOpened: true } ? "" : I18N.GetText("desc_failConnectServer");
        InputBlockModule.BlockWaiting(message);
        // Runs in a chore of its own, so that the player can continue even if it fails with an exception.
        yield return ChoreReturn.Control(Chore.Create(AssureLogin()));
        var isOpened = IsConnectable();
        if (!isOpened || allowInputIfSuccess) InputBlockModule.Allow(false);
        if (!isOpened) yield return ChoreReturn.Control(ExplainFailure());
        yield return isOpened;
    }

    /// <summary>Logs in if necessary. <see cref="IsConnectable"/> tells afterwards whether it succeeded.</summary>
    public static IEnumerator AssureLogin()
    {
        // A server that has refused this version of the game would refuse it again.
        if (GameSystem.FindModule<ConnectionModule>() is not { IsUpdateRequired: false, IsMaybeMaintenance: false } connection) yield break;
        if (connection.luskModule.IsLogined) yield return WaitFor.Reply(new LuskModule.IsMaintenanceReq());
        else
        {
            var login = WaitFor.Messages();
            login.Kind<LuskModule.LoginFinished>();
            login.Expire(LOGIN_TIMEOUT);
            connection.BeginLogin();
            yield return login;
            if (login.IsExpired) LastLuskCode = "[-1]";
            else if (login.Message is LuskModule.LoginFinished { Success: false } failure)
            {
                LastLuskCode = $"[{(int)failure.ErrorCode}|{(int)failure.Step}]";
                yield break;
            }
        }
        var deadline = Time.SinceStartup + LOGIN_TIMEOUT;
        yield return ServerModule.TryOpen();
        GameSystem.FindModule<SyncReportModule>()?.StartSender();
        while (connection.IsCatchingUp && Time.SinceStartup < deadline) yield return null;
    }

    /// <summary>Logs in, or fails the request and ends the calling handler. The first line of handlers that need the server.</summary>
    public static IEnumerator AssureLoginOrExit(SuccessRequestBase effReq)
    {
        yield return AssureLogin();
        if (GameSystem.FindModule<ServerModule>() is { IsOpened: true }) yield break;
        effReq.ReplyResult(false);
        yield return Exit.AllChoreChain();
    }

    /// <summary>Starts the login and returns immediately.</summary>
    public void Open() => Chore.Execute(Connect);

    IEnumerator Connect()
    {
        if (!isServerResolved && HasSignpost) yield return ResolveServerChore();
        isServerResolved = true;
        if (!luskModule.IsLogined)
        {
            // A login that began while the game loaded may still be running; its result counts too.
            var login = WaitFor.Messages<LuskModule.LoginFinished, LuskModule.OnLoadingLoginFailed>();
            BeginLogin();
            yield return login;
            yield return WaitFor.Update();
            if (login.Message2 != null)
            {
                login = WaitFor.Messages<LuskModule.LoginFinished, LuskModule.OnLoadingLoginFailed>();
                BeginLogin();
                yield return login;
            }
            if (login.Message1 is { Success: false }) yield break;
        }
        serverModule.Open();
    }

    void BeginLogin()
    {
        luskModule.AddCsInfo("Version", $"{GameSystem.Config["Variant"]}-{GameSystem.Config["Version"]}");
        if (luskModule.Login(false)) SetStep(ConnectionStep.Begin);
    }

    void SetStep(ConnectionStep step)
    {
        CurrentStep = step;
        updatedMsg.Dispatch();
    }

    /// <summary>Ends the session of the old account, which doesn't count as a login attempt of the next one.</summary>
    void LeaveAccount(ConnectionStep step)
    {
        serverModule.Close();
        IsLoginTriedCurrentAccount = false;
        SetStep(step);
    }

    void SetTried() => IsLoginTried = IsLoginTriedCurrentAccount = true;

    /// <summary>Reports a step of the login to the statistics, but never before the download, which comes first there.</summary>
    void SendFunnel(ConnectionStep step, string name)
    {
        if (isDownloadCompleted && CurrentStep >= step) Funnel.Send(name);
    }

    void SendEnterLuskFunnel() => SendFunnel(ConnectionStep.LuskEntered, "EnterLuskComplete");
    void SendAuthFinishedFunnel() => SendFunnel(ConnectionStep.LuskAuthFinished, "LuskAuthComplete");
    void SendQosnFunnel() => SendFunnel(ConnectionStep.LuskLogined, "QOSNComplete");

    [Handler]
    void Handler(LoadingController.DLCReady msg)
    {
        if (msg.Success)
        {
            Funnel.Send("Download2_Complete");
            HvAdsModule.TrackingEvent("03_DL COMPLETE", false);
            isDownloadCompleted = true;
        }
        SendEnterLuskFunnel();
        SendAuthFinishedFunnel();
        SendQosnFunnel();
    }

    [Handler]
    void Handler(LuskModule.EnterLuskFinished msg)
    {
        SetStep(ConnectionStep.LuskEntered);
        SendEnterLuskFunnel();
    }

    [Handler]
    void Handler(LuskModule.AuthFinished msg)
    {
        SetStep(ConnectionStep.LuskAuthFinished);
        SendEnterLuskFunnel();
        SendAuthFinishedFunnel();
    }

    [Handler]
    void Handler(LuskModule.OnLoadingLoginFailed msg) => SetStep(ConnectionStep.None);

    [Handler]
    void Handler(LuskModule.LoginFinished msg)
    {
        if (!msg.Success) SetTried();
        SetStep(msg.Success ? ConnectionStep.LuskLogined : CurrentStep);
        SendQosnFunnel();
    }

    [Handler]
    void Handler(LuskModule.LogoutFinished msg) => LeaveAccount(ConnectionStep.None);

    [Handler]
    void Handler(LuskModule.AccountChanged msg) => LeaveAccount(ConnectionStep.LuskLogined);

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        SetTried();
        block = null;
        IsMaybeMaintenance = false;
        IsUpdateRecommended = msg.IsUpdatedRecommended;
        SetStep(ConnectionStep.ServerOpened);
    }

    [Handler]
    void Handler(ServerModule.Closed msg)
    {
        SetTried();
        IsUpdateRequired |= msg.IsVersionLow;
        IsMaybeMaintenance = msg.IsVersionHigh;
        block = msg.IsBlocked ? msg : null;
        new Updated { IsUpdateRequired = IsUpdateRequired, IsMaybeMaintenance = IsMaybeMaintenance }.Dispatch();
    }
}
