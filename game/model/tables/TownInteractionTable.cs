namespace Varnok;

public class TownInteractionTable : GameTable<TownInteractionRow>;

/// <summary>A small scene on a town map that plays by itself or when something is touched.</summary>
public class TownInteractionRow : TableRow
{
    public string RegionId = "";
    public string Map = "";
    public List<string> File = [];
    public InteractionType InteractionType;
    public string PropName = "";
    public bool AutoPlay;
    public List<string> PlayCondition = [];
}
