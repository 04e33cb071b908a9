using System.Collections;

namespace Varnok;

/// <summary>
/// Guards the login: goes through its steps at the start, and lets whoever needs the server wait for it. The steps are those that the
/// title shows.
/// </summary>
public class ConnectionModule : Module
{
    const float LOGIN_TIMEOUT = 5;

    readonly Updated updatedMsg = new();

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;

    public enum ConnectionStep { None, Begin, LuskEntered, LuskAuthFinished, LuskLogined, ServerOpened }

    /// <summary>The player sees the number.</summary>
    public enum FailReason { None = -1, NotReachable = 1000, LuskLoginFailed, ServerLoginFailed, LuskModuleNotFound, IsMaintenance }

    /// <summary>The step has changed, or the server refused.</summary>
    public class Updated : MessageBase
    {
        public bool IsUpdateRequired;
        public bool IsMaybeMaintenance;
    }

    /// <summary>A login has ended, well or not.</summary>
    public bool IsLoginTried { get; private set; }

    /// <inheritdoc cref="IsLoginTried"/>
    public bool IsLoginTriedCurrentAccount { get; private set; }
    public bool IsUpdateRequired { get; private set; }
    public bool IsUpdateRecommended { get; private set; }
    public bool IsMaybeMaintenance { get; private set; }
    public ConnectionStep CurrentStep { get; set; }

    public static bool IsConnectable() =>
        GameSystem.FindModule<LuskModule>() is { IsLogined: true, IsMaintenance: false } && GameSystem.FindModule<ServerModule>() is { IsOpened: true };

    /// <summary>Its value tells whether the server is open. The caller allows input again unless this does it on success.</summary>
    public static ChoreReturnEnumerator<bool> WaitForLoginReturn(bool allowInputIfSuccess) => ChoreReturn.Call(TryLoginChore(allowInputIfSuccess));

    public static IEnumerator<ChoreReturn<bool>> TryLoginChore(bool allowInputIfSuccess)
    {
        if (Application.Network == Reachability.None)
        {
            yield return ChoreReturn.Control(ShowNetworkFailedDialog(FailReason.NotReachable).WaitForClose());
            yield return false;
        }
        var message = IsConnectable() ? "" : I18N.GetText("desc_failConnectServer");
        InputBlockModule.Block(message, InputBlockModule.Style.Background | InputBlockModule.Style.Waiting, false);
        yield return ChoreReturn.Control(AssureLogin());
        var isOpened = IsConnectable();
        if (!isOpened || allowInputIfSuccess) InputBlockModule.Allow(false);
        if (!isOpened)
        {
            var isLogined = GameSystem.FindModule<LuskModule>() is { IsLogined: true };
            var reason = isLogined ? FailReason.ServerLoginFailed : FailReason.LuskLoginFailed;
            yield return ChoreReturn.Control(ShowNetworkFailedDialog(reason).WaitForClose());
        }
        yield return isOpened;
    }

    /// <summary>Logs in where that is needed; test <see cref="IsConnectable"/> afterwards.</summary>
    public static IEnumerator AssureLogin()
    {
        if (GameSystem.FindModule<LuskModule>() is not { } lusk) yield break;
        if (!lusk.IsLogined)
        {
            var login = WaitFor.Messages();
            login.Kind<LuskModule.LoginFinished>();
            login.Expire(LOGIN_TIMEOUT);
            lusk.Login(false);
            yield return login;
        }
        yield return ServerModule.TryOpen();
    }

    public static Dialog ShowNetworkFailedDialog(FailReason reason) =>
        BasicDialog.Show($"{I18N.GetText("desc_checkNetwork3")} (CODE:{(int)reason})", I18N.GetText("btn_ok"), DialogOptions.AutoClose);

    /// <summary>Begins the login and returns at once.</summary>
    public void Open() => Chore.Execute(Connect);

    IEnumerator Connect()
    {
        if (!luskModule.IsLogined)
        {
            // A login that began while the game loaded may still run: its end counts as well.
            var login = WaitFor.Messages<LuskModule.LoginFinished, LuskModule.OnLoadingLoginFailed>();
            if (luskModule.Login(false)) SetStep(ConnectionStep.Begin);
            yield return login;
            yield return WaitFor.Update();
            if (login.Message2 != null)
            {
                login = WaitFor.Messages<LuskModule.LoginFinished, LuskModule.OnLoadingLoginFailed>();
                SetStep(ConnectionStep.Begin);
                luskModule.Login(false);
                yield return login;
            }
            if (login.Message1 is { Success: false }) yield break;
        }
        serverModule.Open();
    }

    void SetStep(ConnectionStep step)
    {
        CurrentStep = step;
        updatedMsg.Dispatch();
    }

    void SetTried() => IsLoginTried = IsLoginTriedCurrentAccount = true;

    [Handler]
    void Handler(LuskModule.EnterLuskFinished msg) => SetStep(ConnectionStep.LuskEntered);

    [Handler]
    void Handler(LuskModule.AuthFinished msg) => SetStep(ConnectionStep.LuskAuthFinished);

    [Handler]
    void Handler(LuskModule.OnLoadingLoginFailed msg) => SetStep(ConnectionStep.None);

    [Handler]
    void Handler(LuskModule.LoginFinished msg)
    {
        if (!msg.Success) SetTried();
        SetStep(msg.Success ? ConnectionStep.LuskLogined : CurrentStep);
    }

    [Handler]
    void Handler(LuskModule.LogoutFinished msg)
    {
        IsLoginTriedCurrentAccount = false;
        serverModule.Close();
        SetStep(ConnectionStep.None);
    }

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        SetTried();
        IsUpdateRecommended = msg.IsUpdatedRecommended;
        SetStep(ConnectionStep.ServerOpened);
    }

    [Handler]
    void Handler(ServerModule.Closed msg)
    {
        SetTried();
        IsUpdateRequired |= msg.IsVersionLow;
        IsMaybeMaintenance = msg.IsVersionHigh;
        new Updated { IsUpdateRequired = IsUpdateRequired, IsMaybeMaintenance = IsMaybeMaintenance }.Dispatch();
    }
}
