namespace Varnok;

/// <summary>What the game asks of its publisher's platform. It may answer at once and from any thread: <see cref="Lusk"/> hands the answers on.</summary>
public interface IPublisherPlatform
{
    /// <summary>-1 while nobody is logged in.</summary>
    QoLoginType LoginType { get; }

    /// <summary>It knows accounts to link, and people who help with them.</summary>
    bool HasAccounts { get; }

    /// <summary>The code means that nobody is logged in, or not any more.</summary>
    bool AsksForLogin(int errorCode);

    /// <summary>The language of the platform's own screens.</summary>
    void SetLocale(QoLocale locale);

    /// <summary>Comes before every login; it succeeds for whoever was logged in the last time.</summary>
    void Enter(Action<HvPResult> answer);

    /// <summary>With <see cref="QoLoginType.Default"/> the platform chooses how, or lets the player choose.</summary>
    void Login(QoLoginType type, Action<HvPResult> answer);
    void GetUserInfo(Action<HvPLuskUserInfoResult> answer);
    void Logout(Action<HvPResult> answer);
    void Link(QoSnsType network, Action<HvPResult> answer);
    void ShowBanner(int groupCode);
    void ShowCustomerService();
}
