namespace Varnok;

/// <summary>Jackets and pants as a reward, by their ids in the table of parts.</summary>
public class ClothRewardInfo() : RewardInfo(RewardType.Cloth)
{
    public List<string> RewardClothes = [];

    public override RewardInfo Clone() => new ClothRewardInfo { CharacterId = CharacterId, RewardClothes = [.. RewardClothes] };

    /// <summary>Returns the costumes. An id of anything but a jacket or pants is left out with a warning.</summary>
    public override List<CostumeItem> GetRewardItems()
    {
        var items = new List<CostumeItem>();
        foreach (var id in RewardClothes)
            switch (GameDB.CharacterPartsTable.Find(id)?.PartKind)
            {
                case PartKind.Jacket: items.Add(new(CostumeItemType.Jacket, CharacterId, id)); break;
                case PartKind.Pants: items.Add(new(CostumeItemType.Pants, CharacterId, id)); break;
                case null: EngineConsole.Warning("Parts not found... " + id); break;
                default: EngineConsole.Warning("Invalid costume parts... " + id); break;
            }
        return items;
    }

    private protected override void Members(SavedMembers file)
    {
        base.Members(file);
        file.Texts("RewardClothes", RewardClothes);
    }
}
