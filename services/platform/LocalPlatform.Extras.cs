/*
 * Answers the platform's calls for purchases, offers, notifications and promotions. Results go out
 * through Answer, which creates the result, lets the given step fill it and turns a file error
 * into an error code, so those steps need no catch of their own. The store, offerwall and
 * reminders are created on first use and then kept, so later calls meet the same state.
 */
using Engine;
using Newtonsoft.Json.Linq;
using Varnok;

namespace Services;

// The platform's store, offerwall and reminders with their stand-ins; calls of all other screens are only logged.
public partial class LocalPlatform
{
    public PretendStore Store => field ??= new(findFolder);
    public HouseAds Ads { get; } = new();
    /// <summary>
    /// Gets the same Ads object that callers see, not one of its own.
    /// </summary>
    public Offerwall Offerwall => field ??= new(findFolder, Ads);
    public Reminders Reminders => field ??= new(findFolder);

    public bool HasHelpPage => false;

    public void BillingRequestProducts(List<string> productIds, Action<HvPLuskRequestProductsResult> answer) =>
        Answer(answer, result => result.Products.AddRange(productIds.Select(Store.Describe)));

    /// <summary>
    /// The store is handed a function, not a result: the answer goes out when it calls settle with
    /// the step that fills the billing result.
    /// </summary>
    public void BillingPayment(HvPPaymentInfo info, Action<HvPLuskBillingResult> answer) =>
        Store.Pay(info.ProductId, settle => Answer(answer, settle));

    public void BillingRestore(HvPRestoreInfo info, bool showProgressIndicator, Action<HvPLuskBillingResult> answer) =>
        Answer(answer, result => result.BillingTransactions.AddRange(Store.Unfinished()));

    public void SetOptions(QoOptions options) => Log("logins " + string.Join(", ", options.DefaultLoginTypeList ?? []));
    public void SetLocale(QoLocale locale) => Log("locale " + locale);
    /// <summary>
    /// Does not call answer, so nothing may wait for it.
    /// </summary>
    public void PushInit(string senderId, Action<JToken> answer) => Log("remote notifications are asked for");
    public void DispatchLocalPush(params IReadOnlyList<QoNotificationData> notifications) => Reminders.Reserve(notifications);
    /// <summary>
    /// An empty list of ids matches no reminder and so cancels nothing.
    /// </summary>
    public void CancelLocalPush(params int[] ids) => Reminders.Cancel(reminder => ids.Contains(reminder.Id));
    public void CancelAllLocalPush() => Reminders.Cancel(_ => true);
    public void ResetBadgeCount(int count) => Log("badge " + count);
    public void GetPushPolicy(Action<HvPLuskGetPushPolicyResult> answer) => Answer(answer);

    /// <summary>
    /// Reports the banner as closed at once, without clicked or failed, so that a caller waiting
    /// for its end goes on.
    /// </summary>
    public void ShowBanner(int groupCode, Action<string> clicked, Action<HvPResult> failed, Action dismissed) => dismissed();
    public bool IsAvailableOfferwall() => true;
    public void ShowOfferwall(Action<HvPLuskCloseResult> answer) =>
        Offerwall.Open(() => Answer(answer, result => result.ScreenName = HvPLuskCloseResult.OFFERWALL));

    /// <summary>
    /// Reports the lack of a promotion as an error code in an otherwise normal answer.
    /// </summary>
    public void GetPromotion(string placementId, Action<HvPLuskPromotionResult> answer) =>
        Answer(answer, result => result.ErrorCode = (int)QoErrorCode.NoPromotion);

    public void ShowPromotion(string placementId, Action<HvPLuskPromotionShowContentClickResult> answer) => Log("promotion " + placementId);
    public void ShowPlate(int group, QoCSInfo info) => Log("customer service");
    public void ShowHelpCenter(QoCSInfo info) => Log("help centre");
    public void ShowAppTrackingPermissionDialog(Action<HvPLuskAppTrackingPermissionResult> answer) => Answer(answer);

    public bool SendFunnel(string name)
    {
        Log("funnel " + name);
        return true;
    }

    static void Log(string text) => EngineConsole.Info("[Platform] " + text);
}
