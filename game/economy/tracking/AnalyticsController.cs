/*
 * Starts the analytics under the device's id on registration, then forwards each dispatched Event;
 * while no tracking service is set, both do nothing.
 */
namespace Varnok;

/// <summary>Passes named events on to the analytics service.</summary>
public class AnalyticsController : Module
{
    public class Event : MessageBase
    {
        public string Name = "";
        public readonly Dictionary<string, object> Params = [];
    }

    public override void OnRegistered() => ITrackingService.Current?.StartAnalytics(Device.UniqueId, withDeviceStatistics: true);

    /// <summary>
    /// An event without parameters passes null instead of an empty dictionary.
    /// </summary>
    [Handler]
    void Handler(Event msg) => ITrackingService.Current?.CustomEvent(msg.Name, msg.Params.Count > 0 ? msg.Params : null);
}
