namespace Varnok.Protocol;

/// <summary>Reports that a round in the photo studio has ended.</summary>
[ToServer]
public class PhotoStudioPlayedReq : PostReportReq
{
    public int Group;
    public int PrevPhase;
    public int PrevLevel;
    public int Phase;
    public int Level;
    public bool IsCleared;
}
