namespace Varnok.Protocol;

/// <summary>Tells the server of a change that the client has made already. It is journaled and sent until the server confirms it.</summary>
public abstract class PostReportReq : SuccessRequestBase
{
    /// <summary>Rises from report to report: the server applies each id once.</summary>
    public long PostReportId;
    public DateTime TimestampUtc;
}
