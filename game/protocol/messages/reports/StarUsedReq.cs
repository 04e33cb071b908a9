namespace Varnok.Protocol;

/// <summary>Stars were spent on the story.</summary>
[ToServer]
public class StarUsedReq : PostReportReq
{
    public int UsedStarCount;

    [Reply] public int TotalStarCount;
}
