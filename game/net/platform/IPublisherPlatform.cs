using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>What the game asks of its publisher's platform. It may answer at once and from any thread: <see cref="Lusk"/> hands the answers on.</summary>
public interface IPublisherPlatform
{
    /// <summary>-1 while nobody is logged in.</summary>
    QoLoginType LoginType { get; }
    QoCountry Country { get; }
    string CountryLetterCode { get; }
    QoLocale Locale { get; }

    /// <summary>There is a page behind <see cref="ShowPlate"/>.</summary>
    bool HasHelpPage { get; }

    // Account
    void SetOptions(QoOptions options);

    /// <summary>The language of the platform's own screens.</summary>
    void SetLocale(QoLocale locale);

    /// <summary>The code calls for a fresh login.</summary>
    bool IsAuthCrashError(int errorCode);

    /// <summary>Comes before every login; it succeeds for whoever was logged in the last time.</summary>
    void EnterLusk(Action<HvPLuskResult> answer);

    /// <summary>With <see cref="QoLoginType.Default"/> the platform chooses how, or lets the player choose.</summary>
    void Login(QoLoginType type, Action<HvPLuskLoginResult> answer);
    void GetUserInfo(Action<HvPLuskUserInfoResult> answer);

    /// <summary>Takes back the wish to delete the account.</summary>
    void RecoverUser(Action<HvPLuskLoginResult> answer);
    void Logout(Action<HvPLuskResult> answer);

    /// <summary>Deletes the account.</summary>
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

    /// <summary>Every remote notification is an answer.</summary>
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

    /// <summary>The page of the customer service.</summary>
    void ShowPlate(int group, QoCSInfo info);
    void ShowHelpCenter(QoCSInfo info);
    void ShowAppTrackingPermissionDialog(Action<HvPLuskAppTrackingPermissionResult> answer);
    bool SendFunnel(string name);
}
