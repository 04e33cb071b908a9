using System.Collections;

namespace Varnok;

/// <summary>Connects the game with its publisher's platform and sends its answers as messages. This file has login and logout.</summary>
public partial class LuskModule : Module
{
    const float RETRY_DELAY = 10;
    const int MAX_RETRY_COUNT = 5;
    const int MAINTENANCE_BANNER = 7;

    readonly QoCSInfo csInfo = [];
    AuthStep authStep;
    bool logined, isLuskEntered;
    int retryCount;
    [Managed] Chore? retryChore;

    public string PushSenderId { get; set; } = "";

    /// <summary>Whether players can log in as guests, without an account.</summary>
    public bool AllowGuest { get; set; }
    public bool AllowPushService { get; set; }

    /// <summary>The way to log in; with <see cref="QoLoginType.Default"/> the platform chooses.</summary>
    public QoLoginType ForceLoginType { get; set; }

    public bool IsMaintenance { get; private set; }

    /// <summary>The account's serial number on the platform; empty while nobody is logged in.</summary>
    public string Qosn { get; private set; } = "";
    public string QorCode { get; private set; } = "";
    public string QoToken { get; private set; } = "";
    public string? QoUserName { get; private set; }

    public QoLoginType CurrentLoginType => Lusk.LoginType;
    public AuthStep CurrentAuthStep => authStep;
    public bool IsLogined => logined && CurrentLoginType != QoLoginType.NotLogined;
    public bool IsGuest => logined && CurrentLoginType == QoLoginType.Guest;
    public QoCountry Country => Lusk.Country;
    public string CountryCode => Lusk.CountryLetterCode;
    public QoLocale Locale => Lusk.Locale;

    public static bool IsNetworkError(QoErrorCode errorCode) =>
        errorCode is QoErrorCode.InvalidNetwork or (>= QoErrorCode.NetworkCanceled and <= QoErrorCode.ConnectionLost);

    public override void OnRegistered()
    {
        if (EnginePlatform.IsAndroid) Lusk.SetOptions(new([QoLoginType.FaceBook, QoLoginType.GooglePlus, QoLoginType.Apple]));
        else if (EnginePlatform.IsIOS) OfferLoginsOfIOS();
        PushInit();
    }

    /// <summary>Begins the login while the game still loads, which saves time at the title.</summary>
    public void LoginOnLoading()
    {
        authStep = AuthStep.EnterLusk;
        Lusk.EnterLusk(result =>
        {
            if (result.IsSuccess)
            {
                OnEnterLusk(result);
                return;
            }
            authStep = AuthStep.None;
            new OnLoadingLoginFailed { Result = result }.DispatchResult(false);
        });
    }

    /// <summary>Begins a login that ends with <see cref="LoginFinished"/>. False when one is running or none is needed.</summary>
    public bool Login(bool force)
    {
        if (IsLogined && !force)
        {
            LogSystem.Info("LuskModule.Login: IsLogined");
            return false;
        }
        if (authStep != AuthStep.None)
        {
            LogSystem.Info($"LuskModule.Login: authStep is {authStep}");
            return false;
        }
        authStep = isLuskEntered && AllowGuest ? AuthStep.Login : AuthStep.EnterLusk;
        LogSystem.Info($"LuskModule.Login: {authStep}");
        if (authStep == AuthStep.Login) LuskLogin(QoLoginType.Guest, authStep);
        else Lusk.EnterLusk(OnEnterLusk);
        return true;
    }

    /// <summary>Logs the player out, and sends <see cref="LogoutFinished"/> at the end.</summary>
    public void Logout()
    {
        logined = false;
        Lusk.Logout(OnLogout);
    }

    /// <summary>Deletes the player's account on the platform, and sends <see cref="LogoutFinished"/> at the end.</summary>
    public void UnregisterService() => Lusk.UnregisterService(OnLogout);

    /// <summary>Adds a fact about the player that the platform's help pages are given.</summary>
    public void AddCsInfo(string key, string value) => csInfo[key] = value;

    /// <summary>Runs the action after some seconds. False when no retries are left or one is still waiting.</summary>
    public bool DelayedRetry(float delay, Action action)
    {
        if (++retryCount > MAX_RETRY_COUNT || retryChore is { IsDone: false }) return false;
        retryChore = Chore.Execute(Retry());
        return true;

        IEnumerator Retry()
        {
            yield return WaitFor.Seconds(delay);
            action();
        }
    }

    public void ResetRetryCount() => retryCount = 0;

    static void OfferLoginsOfIOS() => Lusk.SetOptions(new([QoLoginType.Guest, QoLoginType.Apple, QoLoginType.FaceBook]));

    void OnEnterLusk(HvPResult result)
    {
        if (result.IsSuccess)
        {
            isLuskEntered = true;
            OnAuthFinished();
        }
        else if (Lusk.IsAuthCrashError(result.ErrorCode))
        {
            isLuskEntered = true;
            new EnterLuskFinished().Dispatch();
            TryLogin();
        }
        else
        {
            if (result.ErrorCode == HvPResult.MAINTENANCE) ShowBanner(MAINTENANCE_BANNER);
            FinishLogin(result);
        }
    }

    void TryLogin() => LuskLogin(ForceLoginType, ForceLoginType == QoLoginType.Guest ? AuthStep.Guest : AuthStep.Login);

    void LuskLogin(QoLoginType type, AuthStep step)
    {
        authStep = step;
        if (type == QoLoginType.Default && EnginePlatform.IsIOS) OfferLoginsOfIOS();
        Lusk.Login(type, OnLogin);
    }

    void OnLogin(HvPResult result)
    {
        var code = (QoErrorCode)result.ErrorCode;
        if (code is QoErrorCode.Success or QoErrorCode.AlreadyLogined)
        {
            PushInit();
            OnAuthFinished();
        }
        else if (code == QoErrorCode.Withdrawing) Lusk.RecoverUser(OnRecoverUser);
        else if (code == QoErrorCode.LoginCanceled || Lusk.IsAuthCrashError(result.ErrorCode)) TryLogin();
        else FinishLogin(result);
    }

    void OnRecoverUser(HvPResult result)
    {
        if (!result.IsSuccess)
        {
            FinishLogin(result);
            return;
        }
        PushInit();
        Lusk.GetUserInfo(OnGetUserInfo);
    }

    void OnAuthFinished()
    {
        new AuthFinished().Dispatch();
        Lusk.GetUserInfo(OnGetUserInfo);
    }

    void OnGetUserInfo(HvPLuskUserInfoResult result)
    {
        var asksForLogin = !result.IsSuccess && Lusk.IsAuthCrashError(result.ErrorCode);
        if (result.IsSuccess) Enter(result);
        else if (asksForLogin && authStep == AuthStep.Login && AllowGuest) LuskLogin(QoLoginType.Guest, AuthStep.Guest);
        else if (asksForLogin && authStep == AuthStep.EnterLusk) TryLogin();
        else FinishLogin(result);
    }

    void Enter(HvPLuskUserInfoResult account)
    {
        logined = true;
        Qosn = account.Qosn.ToString();
        QorCode = account.QorCode;
        QoToken = account.Token;
        QoUserName = account.UserInfo.Name;
        AddCsInfo("qosn", Qosn);
        FinishLogin(account);
        PushInit();
        CheckSnsConnected();
    }

    /// <summary>Ends the login. Resets the step before the message is sent, so that its receivers can start a new login at once.</summary>
    void FinishLogin(HvPResult result)
    {
        IsMaintenance = result.ErrorCode == HvPResult.MAINTENANCE;
        var step = authStep;
        authStep = AuthStep.None;
        new LoginFinished { ErrorCode = (QoErrorCode)result.ErrorCode, Step = step }.DispatchResult(result.IsSuccess);
    }

    void OnLogout(HvPResult result)
    {
        var isOut = result.IsSuccess || Lusk.IsAuthCrashError(result.ErrorCode);
        if (isOut) ClearUserInformation();
        new LogoutFinished { Result = result }.DispatchResult(isOut);
    }

    void ClearUserInformation()
    {
        isLuskEntered = logined = false;
        Qosn = QoToken = QoUserName = "";
        csInfo.Clear();
        connectedSns.Clear();
    }

    [RequestHandler]
    void Handler(IsMaintenanceReq req) => Lusk.EnterLusk(result =>
    {
        IsMaintenance = result.ErrorCode == HvPResult.MAINTENANCE;
        req.Reply();
    });
}
