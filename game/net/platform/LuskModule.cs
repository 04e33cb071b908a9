namespace Varnok;

/// <summary>Talks to the publisher's platform and tells the game of its answers: login and account for now.</summary>
public partial class LuskModule : Module
{
    readonly HashSet<QoSnsType> connectedSns = [];
    AuthStep authStep;
    bool logined;

    public string PushSenderId { get; set; } = "";

    /// <summary>Offers to play without an account where the platform asks.</summary>
    public bool AllowGuest { get; set; }
    public bool AllowPushService { get; set; }

    /// <summary>Used instead of the platform's own choice.</summary>
    public QoLoginType ForceLoginType { get; set; }

    public bool IsMaintenance { get; private set; }

    /// <summary>The account's serial number; empty when nobody is logged in.</summary>
    public string Qosn { get; private set; } = "";
    public string QorCode { get; private set; } = "";
    public string QoToken { get; private set; } = "";
    public string? QoUserName { get; private set; }

    public QoLoginType CurrentLoginType => Lusk.LoginType;
    public static bool HasAccounts => Lusk.HasAccounts;
    public AuthStep CurrentAuthStep => authStep;
    public bool IsLogined => logined && CurrentLoginType != QoLoginType.NotLogined;
    public bool IsGuest => logined && CurrentLoginType == QoLoginType.Guest;

    public void SetLocale(QoLocale locale) => Lusk.SetLocale(locale);

    /// <summary>Saves time at the title: the platform answers while the game loads.</summary>
    public void LoginOnLoading()
    {
        authStep = AuthStep.EnterLusk;
        Lusk.EnterLusk(result =>
        {
            if (result.IsSuccess)
            {
                OnAuthFinished();
                return;
            }
            authStep = AuthStep.None;
            new OnLoadingLoginFailed().DispatchResult(false);
        });
    }

    /// <summary>False while a login runs, or when one is not needed. <see cref="LoginFinished"/> tells the end.</summary>
    public bool Login(bool force)
    {
        if (IsLogined && !force || authStep != AuthStep.None) return false;
        authStep = AuthStep.EnterLusk;
        Lusk.EnterLusk(result =>
        {
            if (!Lusk.IsAuthCrashError(result.ErrorCode))
            {
                OnLogin(result);
                return;
            }
            new EnterLuskFinished().Dispatch();
            authStep = ForceLoginType == QoLoginType.Guest ? AuthStep.Guest : AuthStep.Login;
            Lusk.Login(ForceLoginType, OnLogin);
        });
        return true;
    }

    public void Logout()
    {
        logined = false;
        Lusk.Logout(result =>
        {
            if (result.IsSuccess)
            {
                Qosn = QoToken = "";
                QoUserName = null;
                connectedSns.Clear();
            }
            new LogoutFinished { ErrorCode = result.ErrorCode }.DispatchResult(result.IsSuccess);
        });
    }

    public bool IsSnsConnected(QoSnsType snsType) => connectedSns.Contains(snsType);

    /// <summary>False when there is nothing to do; otherwise <see cref="AccountLinkResult"/> follows.</summary>
    public bool ConnectToSns(QoSnsType snsType, bool addAppleLoginType)
    {
        if (!IsLogined || IsSnsConnected(snsType)) return false;
        Lusk.SnsConnect(snsType, result =>
        {
            if (result.IsSuccess) connectedSns.Add(snsType);
            new AccountLinkResult { Result = result.IsSuccess }.Dispatch();
        });
        return true;
    }

    public void ShowBanner(int groupCode) => Lusk.ShowBanner(groupCode);

    /// <summary>The platform's page for those who need help.</summary>
    public void ShowPlate() => Lusk.ShowPlate();

    void OnLogin(HvPResult result)
    {
        if (result.IsSuccess) OnAuthFinished();
        else FinishLogin(result);
    }

    void OnAuthFinished()
    {
        new AuthFinished().Dispatch();
        Lusk.GetUserInfo(info =>
        {
            if (info.IsSuccess)
            {
                logined = true;
                (Qosn, QorCode, QoToken, QoUserName) = (info.Qosn.ToString(), info.QorCode, info.Token, info.Name);
            }
            FinishLogin(info);
        });
    }

    void FinishLogin(HvPResult result)
    {
        IsMaintenance = result.ErrorCode == HvPResult.MAINTENANCE;
        var step = authStep;
        authStep = AuthStep.None;
        new LoginFinished { ErrorCode = result.ErrorCode, Step = step }.DispatchResult(result.IsSuccess);
    }

    [RequestHandler]
    void Handler(IsMaintenanceReq req) => Lusk.EnterLusk(result =>
    {
        IsMaintenance = result.ErrorCode == HvPResult.MAINTENANCE;
        req.Reply();
    });
}
