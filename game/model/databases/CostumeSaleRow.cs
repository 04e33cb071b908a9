namespace Varnok;

/// <summary>A costume that the wardrobe sells, with its price and what unlocks it.</summary>
public class CostumeSaleRow
{
    public bool IsOnSale;
    public string? CostumeId;

    /// <summary>The collection that the costume belongs to, which the wardrobe shows together; empty for none.</summary>
    public string Tag = "";
    public string? CharacterId;
    public CostumeItemType Parts;

    /// <summary>What the player must have done before the costume can be bought; without a type, nothing is needed.</summary>
    public UserRecordData UserRecordData;
    public CostumeSalePrice Price;
    public string Memo = "";

    public CostumeSaleRow() { }

    public CostumeSaleRow(CostumeItemType parts, string characterId, string costumeId) =>
        (Parts, CharacterId, CostumeId) = (parts, characterId, costumeId);
}
