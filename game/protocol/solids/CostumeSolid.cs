namespace Varnok.Protocol;

/// <summary>The server's copy of the wardrobe: what is worn, owned and seen, and the mannequins.</summary>
public class CostumeSolid : DataSolid
{
    public Dictionary<string, Dictionary<CostumeItemType, CostumeItem>> WearCostumes = [];
    public HashSet<CostumeItem> CollectCostumes = [];
    public Dictionary<string, HashSet<CostumeItem>> SeenCostumes = [];
    public Dictionary<string, MannequinInfo> Mannequins = [];
}
