namespace Varnok;

/// <summary>Finds the data that belongs to a costume item.</summary>
public static class CostumeItemExtMethod
{
    /// <summary>Returns the table row of a jacket or pants; null, with an error in the log, for anything else.</summary>
    public static CharacterPartsRow? GetCharacterParts(this CostumeItem item)
    {
        if (item.ItemType is not (CostumeItemType.Jacket or CostumeItemType.Pants)) return Fail<CharacterPartsRow>("Parts 타입이 아님 ", item);
        return GameDB.CharacterPartsTable.Find(item.CostumeId!) ?? Fail<CharacterPartsRow>("존재하지 않는 Parts ", item);
    }

    /// <summary>Returns the name of the skin for a jacket or pants; null for an empty item.</summary>
    public static string? GetSourceSkin(this CostumeItem item) => item.ItemType == CostumeItemType.Unknown ? null : item.GetCharacterParts()?.SourceSkin;

    /// <summary>Returns the data of a hairstyle; null, with an error in the log, for anything else.</summary>
    public static CosmeticInfo? GetCosmeticInfo(this CostumeItem item) => item.ItemType == CostumeItemType.Cosmetic
        ? RigDB.GetRow(item.CharacterId!).GetCosmeticInfo(item.CostumeId)
        : Fail<CosmeticInfo>("Cosmetic 타입이 아님 ", item);

    /// <summary>Returns the type of body that the item is made for. The item must exist in the tables.</summary>
    public static BodyType GetBodyType(this CostumeItem item) => item.ItemType == CostumeItemType.Cosmetic
        ? RigDB.GetRow(item.CharacterId!).Info.BodyType
        : GameDB.CharacterPartsTable.Find(item.CostumeId!)!.BodyType;

    /// <summary>Whether the item can be worn with a type of body. Only clothes and hair for another body can't.</summary>
    public static bool Fits(this CostumeItem item, BodyType bodyType) => bodyType == item.ItemType switch
    {
        CostumeItemType.Jacket or CostumeItemType.Pants => GameDB.CharacterPartsTable.Find(item.CostumeId ?? "")?.BodyType ?? bodyType,
        CostumeItemType.Cosmetic => RigDB.GetOrDefault(item.CharacterId ?? "")?.Info.BodyType ?? bodyType,
        _ => bodyType
    };

    static T? Fail<T>(string problem, CostumeItem item) where T : class
    {
        EngineConsole.Error(problem + item.GetUniqueKey());
        return null;
    }
}
