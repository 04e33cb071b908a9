using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>Gives access to the publisher's platform. All answers arrive on the main thread, in a later frame.</summary>
public static class Lusk
{
    static IPublisherPlatform? platform;

    /// <summary>The platform in use, which the program has to set before the game starts.</summary>
    public static IPublisherPlatform Platform
    {
        get => platform ?? throw new InvalidOperationException("The program has to set Lusk.Platform before the game starts.");
        set => platform = value;
    }

    public static QoLoginType LoginType => Platform.LoginType;
    public static QoCountry Country => Platform.Country;
    public static string CountryLetterCode => Platform.CountryLetterCode;
    public static QoLocale Locale => Platform.Locale;
    public static bool HasHelpPage => Platform.HasHelpPage;

    public static void SetOptions(QoOptions options) => Platform.SetOptions(options);
    public static void SetLocale(QoLocale locale) => Platform.SetLocale(locale);
    public static bool IsAuthCrashError(int errorCode) => Platform.IsAuthCrashError(errorCode);
    public static void EnterLusk(Action<HvPLuskResult> answer) => Platform.EnterLusk(Later(answer));
    public static void Login(QoLoginType type, Action<HvPLuskLoginResult> answer) => Platform.Login(type, Later(answer));
    public static void GetUserInfo(Action<HvPLuskUserInfoResult> answer) => Platform.GetUserInfo(Later(answer));
    public static void RecoverUser(Action<HvPLuskLoginResult> answer) => Platform.RecoverUser(Later(answer));
    public static void Logout(Action<HvPLuskResult> answer) => Platform.Logout(Later(answer));
    public static void UnregisterService(Action<HvPLuskResult> answer) => Platform.UnregisterService(Later(answer));
    public static void ShowAccountMenu(Action<HvPLuskLoginResult> answer) => Platform.ShowAccountMenu(Later(answer));

    public static void SnsConnect(QoSnsType network, Action<HvPLuskAuthResult> answer) => Platform.SnsConnect(network, Later(answer));
    public static void SnsDisconnect(QoSnsType network, Action<HvPLuskAuthResult> answer) => Platform.SnsDisconnect(network, Later(answer));
    public static void GetSnsConnectionStatus(Action<HvPLuskAuthConnectionStatusListResult> answer) =>
        Platform.GetSnsConnectionStatus(Later(answer));
    public static void GetSnsUserInfo(QoSnsType network, Action<HvPLuskUserInfoResult> answer) =>
        Platform.GetSnsUserInfo(network, Later(answer));
    public static void GetFriends(QoSnsType network, int page, string filter, Action<HvPLuskFriendsResult> answer) =>
        Platform.GetFriends(network, page, filter, Later(answer));

    public static void BillingRequestProducts(List<string> productIds, Action<HvPLuskRequestProductsResult> answer) =>
        Platform.BillingRequestProducts(productIds, Later(answer));
    public static void BillingPayment(HvPPaymentInfo info, Action<HvPLuskBillingResult> answer) =>
        Platform.BillingPayment(info, Later(answer));
    public static void BillingRestore(HvPRestoreInfo info, bool showProgressIndicator, Action<HvPLuskBillingResult> answer) =>
        Platform.BillingRestore(info, showProgressIndicator, Later(answer));

    public static void PushInit(string senderId, Action<JToken> answer) => Platform.PushInit(senderId, Later(answer));
    public static void DispatchLocalPush(params IReadOnlyList<QoNotificationData> notifications) =>
        Platform.DispatchLocalPush(notifications);
    public static void CancelLocalPush(params int[] ids) => Platform.CancelLocalPush(ids);
    public static void CancelAllLocalPush() => Platform.CancelAllLocalPush();
    public static void ResetBadgeCount(int count) => Platform.ResetBadgeCount(count);
    public static void GetPushPolicy(Action<HvPLuskGetPushPolicyResult> answer) => Platform.GetPushPolicy(Later(answer));

    public static void ShowBanner(int groupCode, Action<string> clicked, Action<HvPResult> failed, Action dismissed) =>
        Platform.ShowBanner(groupCode, Later(clicked), Later(failed), () => Application.Post(dismissed));
    public static bool IsAvailableOfferwall() => Platform.IsAvailableOfferwall();
    public static void ShowOfferwall(Action<HvPLuskCloseResult> answer) => Platform.ShowOfferwall(Later(answer));
    public static void GetPromotion(string placementId, Action<HvPLuskPromotionResult> answer) =>
        Platform.GetPromotion(placementId, Later(answer));
    public static void ShowPromotion(string placementId, Action<HvPLuskPromotionShowContentClickResult> answer) =>
        Platform.ShowPromotion(placementId, Later(answer));
    public static void ShowPlate(int group, QoCSInfo info) => Platform.ShowPlate(group, info);
    public static void ShowHelpCenter(QoCSInfo info) => Platform.ShowHelpCenter(info);
    public static void ShowAppTrackingPermissionDialog(Action<HvPLuskAppTrackingPermissionResult> answer) =>
        Platform.ShowAppTrackingPermissionDialog(Later(answer));
    public static bool SendFunnel(string name) => Platform.SendFunnel(name);

    static Action<T> Later<T>(Action<T> answer) => result => Application.Post(() => answer(result));
}
