namespace Varnok;

public class CharacterArrangementTable : GameTable<CharacterArrangementRow>;

/// <summary>Where a character stands on a town map.</summary>
public class CharacterArrangementRow : TableRow
{
    public string RegionId = "";
    public string Map = "";
    public string Character = "";
    public float PositionX;
    public float PositionY;
    public bool UseCellCenter;
    public string Direction = "";
}
