using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>
/// What the game needs of its publisher's platform. May answer at once and on any thread; use it through <see cref="Lusk"/>.
/// </summary>
public interface IPublisherPlatform
{
    /// <summary>How the player is logged in; <see cref="QoLoginType.NotLogined"/> while nobody is.</summary>
    QoLoginType LoginType { get; }
    QoCountry Country { get; }
    string CountryLetterCode { get; }
    QoLocale Locale { get; }

    /// <summary>Whether the platform has a help page, which <see cref="ShowPlate"/> opens.</summary>
    bool HasHelpPage { get; }

    // Account
    void SetOptions(QoOptions options);

    /// <summary>Sets the language of the platform's own screens.</summary>
    void SetLocale(QoLocale locale);

    /// <summary>Whether this error code means that the player has to log in again.</summary>
    bool IsAuthCrashError(int errorCode);

    /// <summary>Resumes the last player's login. Must be called before any other login; fails when nobody was logged in.</summary>
    void EnterLusk(Action<HvPLuskResult> answer);

    /// <summary>Logs the player in. With <see cref="QoLoginType.Default"/>, the platform or the player chooses the way.</summary>
    void Login(QoLoginType type, Action<HvPLuskLoginResult> answer);
    void GetUserInfo(Action<HvPLuskUserInfoResult> answer);

    /// <summary>Keeps an account whose deletion the player had asked for.</summary>
    void RecoverUser(Action<HvPLuskLoginResult> answer);
    void Logout(Action<HvPLuskResult> answer);

    /// <summary>Deletes the player's account.</summary>
    void UnregisterService(Action<HvPLuskResult> answer);
    void ShowAccountMenu(Action<HvPLuskLoginResult> answer);

    // Social networks
    void SnsConnect(QoSnsType network, Action<HvPLuskAuthResult> answer);
    void SnsDisconnect(QoSnsType network, Action<HvPLuskAuthResult> answer);
    void GetSnsConnectionStatus(Action<HvPLuskAuthConnectionStatusListResult> answer);
    void GetSnsUserInfo(QoSnsType network, Action<HvPLuskUserInfoResult> answer);
    void GetFriends(QoSnsType network, int page, string filter, Action<HvPLuskFriendsResult> answer);

    // Store
    void BillingRequestProducts(List<string> productIds, Action<HvPLuskRequestProductsResult> answer);
    void BillingPayment(HvPPaymentInfo info, Action<HvPLuskBillingResult> answer);
    void BillingRestore(HvPRestoreInfo info, bool showProgressIndicator, Action<HvPLuskBillingResult> answer);

    // Notifications

    /// <summary>Registers for the publisher's notifications, and calls <paramref name="answer"/> for each that arrives.</summary>
    void PushInit(string senderId, Action<JToken> answer);
    void DispatchLocalPush(params IReadOnlyList<QoNotificationData> notifications);
    void CancelLocalPush(params int[] ids);
    void CancelAllLocalPush();
    void ResetBadgeCount(int count);
    void GetPushPolicy(Action<HvPLuskGetPushPolicyResult> answer);

    // The platform's own screens
    void ShowBanner(int groupCode, Action<string> clicked, Action<HvPResult> failed, Action dismissed);
    bool IsAvailableOfferwall();
    void ShowOfferwall(Action<HvPLuskCloseResult> answer);
    void GetPromotion(string placementId, Action<HvPLuskPromotionResult> answer);
    void ShowPromotion(string placementId, Action<HvPLuskPromotionShowContentClickResult> answer);

    /// <summary>Opens the help page of the customer service.</summary>
    void ShowPlate(int group, QoCSInfo info);
    void ShowHelpCenter(QoCSInfo info);
    void ShowAppTrackingPermissionDialog(Action<HvPLuskAppTrackingPermissionResult> answer);
    bool SendFunnel(string name);
}
