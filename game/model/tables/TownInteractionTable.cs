namespace Varnok;

public class TownInteractionTable : GameTable<TownInteractionRow>;

/// <summary>Something small that happens on a town map, by itself or when touched.</summary>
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
