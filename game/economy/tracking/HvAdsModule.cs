namespace Varnok;

/// <summary>Tells the attribution service of milestones, adverts and purchases; of some only once a day.</summary>
public class HvAdsModule : Module
{
    public const string PREFS_KEY_PREFIX = "Varnok.HvAdsModule:Event:";

    /// <summary>The time zone in which the service counts its days.</summary>
    static readonly TimeSpan serviceZone = TimeSpan.FromHours(9);

    [Injection] readonly LuskModule luskModule = null!;

    public class TrackingEventCall : MessageBase
    {
        public string EventName = "";
        public bool IsOnceADay;
    }

    public class TrackingPurchaseCall : MessageBase
    {
        public string ItemId = "", Currency = "";
        public double ItemPrice;
    }

    /// <param name="isOnceADay">Whether the event is dropped when one of this name has been reported today.</param>
    public static void TrackingEvent(string eventName, bool isOnceADay) =>
        Send(new TrackingEventCall { EventName = eventName, IsOnceADay = isOnceADay }, eventName);

    public static void TrackingPurchase(string itemId, double itemPrice, string currency) =>
        Send(new TrackingPurchaseCall { ItemId = itemId, ItemPrice = itemPrice, Currency = currency }, "PURCHASE");

    public override void OnRegistered() => IntroduceUser();

    static void Send(MessageBase call, string name)
    {
        if (!call.Dispatch()) LogSystem.Info("HvAdsModule: Tracking not processed. - " + name);
    }

    /// <summary>Returns the day of the last report as a number. The saved value's top two bits only hold the kind of date.</summary>
    static long LastTrackedDay(string key) => (StringConv.ToLong(Preferences.Get(key), 0) & (1L << 62) - 1) / TimeSpan.TicksPerDay;

    void IntroduceUser()
    {
        if (!luskModule.IsLogined) return;
        HvAds.instance?.setUserId(luskModule.Qosn);
        Track("01_QOSN LOGIN", isOnceADay: false);
    }

    static void Track(string eventName, bool isOnceADay)
    {
        var key = PREFS_KEY_PREFIX + eventName;
        var now = DateTime.SpecifyKind(Time.UtcNow + serviceZone, DateTimeKind.Utc);
        if (isOnceADay && now.Ticks / TimeSpan.TicksPerDay <= LastTrackedDay(key))
        {
            LogSystem.Info("HvAdsModule: Tracking Skipped (IsOnceADay) - " + eventName);
            return;
        }
        HvAds.instance?.trackingEvent(eventName);
        Preferences.Set(key, now.ToBinary().ToString());
    }

    [Handler]
    void Handler(LuskModule.LoginFinished msg)
    {
        if (msg.Success) IntroduceUser();
    }

    [Handler]
    void Handler(TrackingEventCall call) => Track(call.EventName, call.IsOnceADay);

    [Handler]
    void Handler(TrackingPurchaseCall call)
    {
        LogSystem.Info("HvAdsModule: Tracking - PURCHASE");
        HvAds.instance?.trackingPurchase(call.ItemId, call.ItemPrice, call.Currency);
    }
}
