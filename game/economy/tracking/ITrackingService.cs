namespace Varnok;

/// <summary>Tells services outside the game what players do: the analytics, and a plug-in that finds out where players came from.</summary>
public interface ITrackingService
{
    /// <summary>The service in use. The program sets it before the game starts; while it is null, nothing is reported.</summary>
    static ITrackingService? Current { get; set; }

    void StartAnalytics(string userId, bool withDeviceStatistics);
    void CustomEvent(string name, IReadOnlyDictionary<string, object>? parameters);

    /// <summary>Calls a static method of the attribution plug-in.</summary>
    void CallPlugin(string pluginClass, string method, params object[] arguments);
}
