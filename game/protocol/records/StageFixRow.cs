namespace Varnok.Protocol;

/// <summary>Goals that the server puts in place of a stage's own.</summary>
public class StageFixRow
{
    public string? Id;
    public ObjectiveType Objective1Type;
    public int Objective1Color;
    public int Objective1Value;
    public ObjectiveType Objective2Type;
    public int Objective2Color;
    public int Objective2Value;
}
