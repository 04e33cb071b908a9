namespace Varnok.Protocol;

/// <summary>Changes that the server makes to a stage.</summary>
public class StageAdjustRow
{
    public string? Id;
    public int StageNumber;
    public string? File;
    public int Turn;
    public int ColorCount;
    public int Objective1Count;
    public int Objective2Count;
}
