namespace Varnok.Protocol;

/// <summary>Reports that a stage has begun.</summary>
[ToServer]
public class StageStartedReqV3 : PostReportReq
{
    public StageKind Kind;
    public int StageNumber;
    public PartnerCharacter Partner;

    /// <summary>The boosters that were paid for.</summary>
    public List<ServerItem>? UsedItems;

    /// <summary>The boosters that the stage starts with, including free ones.</summary>
    public List<ServerItem>? AppliedItems;
    public int HeartCount;
    public bool IsInfiniteHeart;

    [Reply] public List<ServerItem>? TotalItems;
}
