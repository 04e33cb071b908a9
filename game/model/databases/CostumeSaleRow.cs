namespace Varnok;

/// <summary>One piece that the wardrobe sells, its price and what unlocks it.</summary>
public class CostumeSaleRow
{
    public bool IsOnSale;
    public string? CostumeId;

    /// <summary>Sorts the wardrobe's lists.</summary>
    public string Tag = "";
    public string? CharacterId;
    public CostumeItemType Parts;

    /// <summary>What the player has to have done; no type, no condition.</summary>
    public UserRecordData UserRecordData;
    public CostumeSalePrice Price;
    public string Memo = "";

    public CostumeSaleRow() { }

    public CostumeSaleRow(CostumeItemType parts, string characterId, string costumeId) =>
        (Parts, CharacterId, CostumeId) = (parts, characterId, costumeId);
}
