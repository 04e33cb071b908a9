namespace Varnok;

public class DifficultyDataTable : GameTable<DifficultyDataRow>;

/// <summary>How many colours of pieces a difficulty has, and how often each of them comes.</summary>
public class DifficultyDataRow : TableRow
{
    public string Difficulty = "";
    public int ColorCount;
    public int BombLimit;
    public float Color1;
    public float Color2;
    public float Color3;
    public float Color4;
    public float Color5;
    public float Color6;
}
