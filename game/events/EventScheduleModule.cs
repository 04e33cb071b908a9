namespace Varnok;

/// <summary>Starts and ends events by the server's rows.</summary>
public class EventScheduleModule : Module
{
    /// <summary>No event is scheduled yet.</summary>
    public EventInfoRowV2? GetActiveEvent(string eventType) => null;
}
