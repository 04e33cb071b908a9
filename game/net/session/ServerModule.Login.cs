using System.Collections;

namespace Varnok;

// The part of the module that logs in after the connection has opened: first the login request, then further tasks.
public partial class ServerModule
{
    /// <summary>How many seconds one step of the login may take before it fails.</summary>
    const float LOGIN_STEP_TIMEOUT = 30;

    [Managed] Chore? loginChore;
    float stepStartTime;

    public override void Update()
    {
        if (!IsOpening) return;
        if (loginChore is { IsDone: true }) Fail("The login broke off.");
        else if (Time.SinceStartup - stepStartTime > LOGIN_STEP_TIMEOUT) Fail("No answer in time.");
    }

    [Handler]
    void Handler(TSEModule.Opened msg)
    {
        if (IsOpening) loginChore = Chore.Execute(Login);
    }

    IEnumerator Login()
    {
        var login = MakeLoginReq();
        yield return Step(login);
        if (!login.Success) Fail(login.ChannelClosed ? "The link is lost." : $"{login.Result} / {login.Message}");
        if (!IsOpening) yield break;
        Remember(login);

        foreach (var task in (SuccessRequestBase[])[new LoginTaskSyncReq(), new LoginTaskBackupReq(), new LoginTaskFriendReq()])
        {
            yield return Step(task);
            if (task.IsHandledButFailed) Fail(task.GetType().Name + " FAILED!");
            if (!IsOpening) yield break;
        }
        CurrentState = State.Opened;
        PrintLog("ServerModule: opened");
        new Opened { IsUpdatedRecommended = login.IsUpdatedRecommended }.Dispatch();
    }

    object Step(SuccessRequestBase request)
    {
        PrintLog("ServerModule: " + request.GetType().Name);
        stepStartTime = Time.SinceStartup;
        return WaitFor.Reply(request);
    }

    void Fail(string why)
    {
        LogSystem.Error("LoginFailed: " + why);
        Close();
    }

    LoginReq MakeLoginReq() => new()
    {
        ClientVersion = GameSystem.Config["Version"],
        ProtocolVersion = protocol!.Version,
        LoginKey = luskModule.Qosn,
        UserName = luskModule.QoUserName ?? (luskModule.IsGuest ? "Guest" : "(Unnamed)"),
        Secret = AppKey.AdminSecret,
        QoToken = luskModule.QoToken,
        QorCode = luskModule.QorCode,
        AccountLink = (EnginePlatform.IsForAndroid, luskModule.CurrentLoginType) switch
        {
            (true, QoLoginType.GooglePlus) => AccountLink.Google,
            (true, _) or (_, QoLoginType.FaceBook) => AccountLink.Facebook,
            _ => AccountLink.Guest,
        },
        Market = EnginePlatform.IsForAndroid ? "PlayStore" : "AppStore",
        Country = luskModule.Country.ToString(),
        CountryCode = luskModule.CountryCode,
        Locale = luskModule.Locale.ToString(),
        LangCode = BasicStorage.GetLangCode(),
        OS = Device.OperatingSystem,
        Device = Device.Model,
        Ip = ipAddress is { IsCompletedSuccessfully: true } ? ipAddress.Result : "",
        AdId = adId,
        ClockTime = Time.LocalNow.ToClockTime(),
        HeartCount = Heart.CurrentState.Count,
        ProtocolFieldSignature = GameSystem.IsConfigOn("CheckProtocolFieldSignature") ? protocol.FieldSignatures() : "",
    };

    void Remember(LoginReq reply)
    {
        ServerName = reply.ServerName;
        ServerTimeUtc = reply.ServerTime;
        IsUserCreated = reply.IsNewUser;
        UserCreatedTimeUtc = reply.UserCreatedTimeUtc;
        UserId = reply.UserId;
        SnsId = reply.SnsId;
        IsSeasonCoinExchanged = reply.IsSeasonCoinExchanged;
    }
}
