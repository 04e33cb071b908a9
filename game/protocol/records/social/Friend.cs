namespace Varnok.Protocol;

/// <summary>Another player whom this one knows.</summary>
public class Friend
{
    public long UserId;

    /// <summary>The serial number of the friend's account at the platform.</summary>
    public string? Qosn;
    public int StageNumber;
    public string? ButterflyEventId;
    public int ButterflyCatchCount;
    public DateTime LastHeartAskingTime;
    public DateTime LastHeartSendingTime;
}
