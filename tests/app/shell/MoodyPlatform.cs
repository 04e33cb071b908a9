namespace Tessaly.Tests;

/// <summary>A publisher's platform with real accounts and bad days. Making one puts it in the guests' place.</summary>
sealed class MoodyPlatform : IPublisherPlatform
{
    const int NOBODY = 7;

    public MoodyPlatform() => Lusk.Platform = this;

    /// <summary>The code with which it turns everybody away.</summary>
    public int Refusal { get; set; }

    /// <summary>It lets nobody in, and does not say so.</summary>
    public bool IsSilent { get; set; }

    public QoLoginType LoginType { get; private set; } = QoLoginType.NotLogined;
    public bool HasAccounts => true;

    public bool AsksForLogin(int errorCode) => errorCode == NOBODY;

    public void Enter(Action<HvPResult> answer)
    {
        if (!IsSilent) answer(new() { ErrorCode = Refusal == 0 && LoginType == QoLoginType.NotLogined ? NOBODY : Refusal });
    }

    public void Login(QoLoginType type, Action<HvPResult> answer)
    {
        LoginType = QoLoginType.Twitter;
        answer(new());
    }

    public void GetUserInfo(Action<HvPLuskUserInfoResult> answer) => answer(new() { Qosn = 1024 });
    public void Logout(Action<HvPResult> answer) => answer(new() { ErrorCode = Refusal });
    public void Link(QoSnsType network, Action<HvPResult> answer) => answer(new() { ErrorCode = Refusal });
    public void SetLocale(QoLocale locale) { }
    public void ShowBanner(int groupCode) { }
    public void ShowCustomerService() { }
}
