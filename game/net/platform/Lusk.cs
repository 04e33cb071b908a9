namespace Varnok;

/// <summary>The door to the publisher's platform. Every answer comes on the main thread, in a later frame than the question.</summary>
public static class Lusk
{
    static IPublisherPlatform? platform;

    /// <summary>The program sets it before the game starts.</summary>
    public static IPublisherPlatform Platform
    {
        get => platform ?? throw new InvalidOperationException("The program has to set Lusk.Platform before the game starts.");
        set => platform = value;
    }

    public static QoLoginType LoginType => Platform.LoginType;
    public static bool HasAccounts => Platform.HasAccounts;

    public static bool IsAuthCrashError(int errorCode) => Platform.AsksForLogin(errorCode);
    public static void SetLocale(QoLocale locale) => Platform.SetLocale(locale);
    public static void EnterLusk(Action<HvPResult> answer) => Platform.Enter(Later(answer));
    public static void Login(QoLoginType type, Action<HvPResult> answer) => Platform.Login(type, Later(answer));
    public static void GetUserInfo(Action<HvPLuskUserInfoResult> answer) => Platform.GetUserInfo(Later(answer));
    public static void Logout(Action<HvPResult> answer) => Platform.Logout(Later(answer));
    public static void SnsConnect(QoSnsType network, Action<HvPResult> answer) => Platform.Link(network, Later(answer));
    public static void ShowBanner(int groupCode) => Platform.ShowBanner(groupCode);
    public static void ShowPlate() => Platform.ShowCustomerService();

    static Action<T> Later<T>(Action<T> answer) => result => Application.Post(() => answer(result));
}
