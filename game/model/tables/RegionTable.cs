namespace Varnok;

public class RegionTable : GameTable<RegionRow>;

/// <summary>One part of the town with its maps, music and place on the world map.</summary>
public class RegionRow : TableRow
{
    public string IconName = "";
    public List<string> Maps = [];
    public bool WorldMapVisible;
    public float IconOffsetX;
    public float IconOffsetY;
    public float TouchMinX;
    public float TouchMinY;
    public float TouchMaxX;
    public float TouchMaxY;
    public string BgmName = "";
    public string StageBgName = "";
}
