namespace Varnok.Protocol;

/// <summary>Something that is only counted.</summary>
[ToServer]
public class EventHappened : PostReportReq
{
    /// <summary>One of <see cref="AnalyticEvent"/>.</summary>
    public string? EventName;

    /// <summary>Pairs of key=value, with commas between them.</summary>
    public string? Args;
}
