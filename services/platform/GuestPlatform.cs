using Varnok;

namespace Services;

/// <summary>Stands in for the publisher's platform: everybody is a guest, known by the device, and there is nothing to link, show or sell.</summary>
public sealed class GuestPlatform : IPublisherPlatform
{
    const int NOT_AVAILABLE = -1, NOT_LOGGED_IN = -2;

    public QoLoginType LoginType { get; private set; } = QoLoginType.NotLogined;

    public bool HasAccounts => false;

    public bool AsksForLogin(int errorCode) => errorCode == NOT_LOGGED_IN;

    public void SetLocale(QoLocale locale) { }

    public void Enter(Action<HvPResult> answer) => answer(new() { ErrorCode = LoginType == QoLoginType.NotLogined ? NOT_LOGGED_IN : HvPResult.SUCCESS });

    public void Login(QoLoginType type, Action<HvPResult> answer)
    {
        LoginType = QoLoginType.Guest;
        answer(new());
    }

    public void GetUserInfo(Action<HvPLuskUserInfoResult> answer) => answer(new() { Qosn = SerialNumber() });

    public void Logout(Action<HvPResult> answer)
    {
        LoginType = QoLoginType.NotLogined;
        answer(new());
    }

    public void Link(QoSnsType network, Action<HvPResult> answer) =>
        answer(new() { ErrorCode = NOT_AVAILABLE, ErrorText = "Guests of this program cannot link an account." });

    public void ShowBanner(int groupCode) { }

    public void ShowCustomerService() { }

    /// <summary>The same for as long as the device keeps its id.</summary>
    static long SerialNumber()
    {
        var number = 17L;
        foreach (var letter in Engine.Device.UniqueId) number = (number * 31 + letter) & 0xFFFF_FFFFFF;
        return number;
    }
}
