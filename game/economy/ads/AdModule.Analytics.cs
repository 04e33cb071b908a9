/*
 * Turns each adapter's report on an advert into two analytics events, one with details of the
 * device and connection and a shorter one with the kind of ad. The handler finds the ad unit by
 * its adapter, and SendEvent fills the single shared event object and dispatches it for each.
 */
namespace Varnok;

// The part of the module that reports each watch to the analytics.
public partial class AdModule
{
    readonly AnalyticsController.Event eventCall = new();

    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly LuskModule luskModule = null!;

    [Handler]
    void Handler(AdAdapter.ResultReport report)
    {
        // Reports from an adapter that belongs to no entry of ads are dropped.
        if (ads.Values.FirstOrDefault(each => each.Adapter == report.Adapter) is not { } unit) return;
        LogSystem.Info("ResultReport " + unit.Kind);
        // A "ShowTimeout" counts as "ShowFailed" under Result but stays readable under Desc. The
        // second event sends it unchanged.
        SendEvent("AdWatchFinished",
        [
            ("Qosn", luskModule.Qosn),
            ("Country ", luskModule.Country.ToString()),
            ("Result", report.Result == "ShowTimeout" ? "ShowFailed" : report.Result),
            ("UnitId", report.Adapter.UnitId),
            ("Desc", report.Result.Length > 0 ? report.Result : unit.Kind.ToString()),
            ("InternetReachability", Application.Network.ToString()),
            ("ServerState", serverModule.CurrentState.ToString()),
            ("TimeUtc", $"{Time.UtcNow:u} ({timeModule.UniversalTime:u})"),
            ("Device", $"{Device.Model} ({Device.OperatingSystem})"),
        ]);
        SendEvent("AdWatchFinishedV2",
        [
            ("Kind", unit.Kind),
            ("Result", report.Result),
            ("UnitId", report.Adapter.UnitId),
            ("MediationAdapter", report.Adapter.MediationAdapterClassName),
        ]);
    }

    void SendEvent(string name, ReadOnlySpan<(string Key, object Value)> parameters)
    {
        eventCall.Name = name;
        // Without this, the second event would still carry keys of the first, such as "Device".
        eventCall.Params.Clear();
        foreach (var (key, value) in parameters) eventCall.Params[key] = value;
        eventCall.Dispatch();
    }
}
