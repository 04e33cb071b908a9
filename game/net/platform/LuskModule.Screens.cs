namespace Varnok;

// The part of the module for what the platform shows by itself: notifications, banners, promotions and help.
public partial class LuskModule
{
    public static bool HasHelpPage => Lusk.HasHelpPage;

    static bool IsPhone => EnginePlatform.IsPlayer && !EnginePlatform.IsStandalone;

    public static QoNotificationData BuildLocalPushData(int notificationID, string message, string? meta, QoNotificationTime time, int pushType,
        int badgeNumber) => new(notificationID) { Message = message, Meta = meta, Time = time, PushType = pushType, BadgeNumber = badgeNumber };

    public void PushInit()
    {
        if (AllowPushService) Lusk.PushInit(PushSenderId, push => new NotificationReceived { ReceiveNotification = push }.Dispatch());
    }

    public void ReserveLocalPush(params IReadOnlyList<QoNotificationData> data) => Lusk.DispatchLocalPush(data);

    /// <summary>Shows a notification immediately.</summary>
    public void ReserveLocalPush(int notificationID, string? message, string? meta, int badgeNumber) =>
        Reserve(notificationID, message, meta, time: default, QorAccount.LOCAL_PUSH_TYPE_NOW, badgeNumber);

    public void ReserveLocalPush(int notificationID, string? message, TimeSpan span, string? meta, int badgeNumber) => Reserve(notificationID,
        message, meta, new(Year: 0, Month: 0, span.Days, span.Hours, span.Minutes, span.Seconds), QorAccount.LOCAL_PUSH_TYPE_AFTER, badgeNumber);

    public void ReserveLocalPush(int notificationID, string? message, DateTime date, string? meta, int badgeNumber) => Reserve(notificationID,
        message, meta, new(date.Year, date.Month, date.Day, date.Hour, date.Minute, date.Second), QorAccount.LOCAL_PUSH_TYPE_ON, badgeNumber);

    public void CancelLocalPush(params int[] ids) => Lusk.CancelLocalPush(ids);
    public void CancelAllLocalPush() => Lusk.CancelAllLocalPush();

    public void ResetBadgeCount()
    {
        if (IsPhone) Lusk.ResetBadgeCount(0);
    }

    public void GetPushPolicy() => Lusk.GetPushPolicy(result => LogSystem.Info("LuskModule.GetPushPolicy: " + result.Policies));

    public void ShowBanner(int groupCode) => Lusk.ShowBanner(groupCode,
        clicked: landInfo => new BannerClicked { LandInfo = landInfo }.Dispatch(),
        failed: result => new BannerFailed { Result = result }.Dispatch(),
        dismissed: () => new BannerDismissed().Dispatch());

    public bool IsAvailableOfferwall() => EnginePlatform.IsPlayer && Lusk.IsAvailableOfferwall();

    public void ShowOfferwall() => Lusk.ShowOfferwall(result =>
    {
        if (result.ScreenName == HvPLuskCloseResult.OFFERWALL) new OfferwallClosed { Result = result }.Dispatch();
    });

    /// <summary>Shows a promotion if the platform has one for this player.</summary>
    public void GetPromotion(string placementId) => Lusk.GetPromotion(placementId, result =>
    {
        if (result.IsSuccess) ShowPromotion(placementId);
        else if (result.ErrorCode == (int)QoErrorCode.NoPromotion) LogSystem.Info("LuskModule.GetPromotion: there is none for this player");
        else LogSystem.Info("LuskModule.GetPromotion: failed with " + result.ErrorCode);
    });

    public void ShowPromotion(string placementId) => Lusk.ShowPromotion(placementId, result =>
        LogSystem.Info($"LuskModule.ShowPromotion: {result.RequestTag} code={result.ErrorCode} product={result.ProductId} meta={result.Meta}"));

    /// <summary>Opens the platform's help page.</summary>
    public void ShowPlate() => Lusk.ShowPlate(group: EnginePlatform.IsAndroid ? 0 : 1, csInfo);

    public void ShowHelpCenter() => Lusk.ShowHelpCenter(csInfo);
    public void ShowAppTrackingPermissionDialog() => Lusk.ShowAppTrackingPermissionDialog(_ => { });

    public void SendFunnel(string name)
    {
        if (!IsPhone) return;
        LogSystem.Info("FUNNEL: " + name);
        Lusk.SendFunnel(name);
    }

    public void SetLocale(QoLocale locale)
    {
        if (IsPhone) Lusk.SetLocale(locale);
    }

    void Reserve(int notificationID, string? message, string? meta, QoNotificationTime time, int pushType, int badgeNumber)
    {
        if (!string.IsNullOrEmpty(message)) ReserveLocalPush(BuildLocalPushData(notificationID, message, meta, time, pushType, badgeNumber));
    }
}
