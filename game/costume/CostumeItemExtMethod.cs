namespace Varnok;

/// <summary>The data behind a costume item.</summary>
public static class CostumeItemExtMethod
{
    /// <summary>Of a jacket or pants.</summary>
    public static CharacterPartsRow? GetCharacterParts(this CostumeItem item)
    {
        if (item.ItemType is not (CostumeItemType.Jacket or CostumeItemType.Pants)) return Fail<CharacterPartsRow>("Parts 타입이 아님 ", item);
        return GameDB.CharacterPartsTable.Find(item.CostumeId!) ?? Fail<CharacterPartsRow>("존재하지 않는 Parts ", item);
    }

    /// <summary>Of a jacket or pants; none for no item.</summary>
    public static string? GetSourceSkin(this CostumeItem item) => item.ItemType == CostumeItemType.Unknown ? null : item.GetCharacterParts()?.SourceSkin;

    /// <summary>Of a cosmetic, which belongs to one rig.</summary>
    public static CosmeticInfo? GetCosmeticInfo(this CostumeItem item) => item.ItemType == CostumeItemType.Cosmetic
        ? RigDB.GetRow(item.CharacterId!).GetCosmeticInfo(item.CostumeId)
        : Fail<CosmeticInfo>("Cosmetic 타입이 아님 ", item);

    /// <summary>The item must exist.</summary>
    public static BodyType GetBodyType(this CostumeItem item) => item.ItemType == CostumeItemType.Cosmetic
        ? RigDB.GetRow(item.CharacterId!).Info.BodyType
        : GameDB.CharacterPartsTable.Find(item.CostumeId!)!.BodyType;

    /// <summary>False only for clothes and hair that are drawn for another body.</summary>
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
