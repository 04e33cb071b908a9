namespace Varnok.Protocol;

/// <summary>Reports that stars were spent on the story.</summary>
[ToServer]
public class StarUsedReq : PostReportReq
{
    public int UsedStarCount;

    [Reply] public int TotalStarCount;
}
