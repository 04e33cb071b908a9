namespace Varnok;

/// <summary>Keeps the running events.</summary>
public class EventManagerModule : Module
{
    /// <summary>Starts and ends the events that are due, each with its pop-up.</summary>
    public class DisplayEventPopupRequest : SuccessRequestBase;
}
