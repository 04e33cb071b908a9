namespace Varnok.Protocol;

/// <summary>Reports an event that is only counted.</summary>
[ToServer]
public class EventHappened : PostReportReq
{
    /// <summary>The name of the event, as in <see cref="AnalyticEvent"/>.</summary>
    public string? EventName;

    /// <summary>Pairs of "key=value", separated by commas.</summary>
    public string? Args;
}
