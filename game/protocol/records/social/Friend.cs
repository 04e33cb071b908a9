namespace Varnok.Protocol;

/// <summary>Another player of the game, who is a friend of this one.</summary>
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
