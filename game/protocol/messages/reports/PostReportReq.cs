namespace Varnok.Protocol;

/// <summary>Tells the server of a change that the client has already made. A journal keeps it until the server has confirmed it.</summary>
public abstract class PostReportReq : SuccessRequestBase
{
    /// <summary>Rises from report to report, so that the server applies each of them only once.</summary>
    public long PostReportId;
    public DateTime TimestampUtc;
}
