namespace Varnok;

/// <summary>Those outside who are told what the player does: the analytics, and the plug-in that finds out where players came from.</summary>
public interface ITrackingService
{
    /// <summary>The program sets it before the game starts; without one nothing is tracked.</summary>
    static ITrackingService? Current { get; set; }

    void StartAnalytics(string userId, bool withDeviceStatistics);
    void CustomEvent(string name, IReadOnlyDictionary<string, object>? parameters);

    /// <summary>Calls a static method of the attribution plug-in.</summary>
    void CallPlugin(string pluginClass, string method, params object[] arguments);
}
