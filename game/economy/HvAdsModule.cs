namespace Varnok;

/// <summary>Reports where players came from. Nobody asks for that yet.</summary>
public class HvAdsModule : Module
{
    /// <param name="onceADay">Further calls of the same day are dropped.</param>
    public static void TrackingEvent(string name, bool onceADay) { }
}
