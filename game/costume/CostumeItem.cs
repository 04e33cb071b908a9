namespace Varnok.Common;

/// <summary>One piece of a character's look: clothes, a hairstyle with accessories, or a colour.</summary>
public struct CostumeItem : IEquatable<CostumeItem>
{
    public const string SEPARATOR = "/";

    public CostumeItemType ItemType;
    public string? CharacterId;
    public string? CostumeId;

    public CostumeItem(CostumeItemType itemType, string? characterId, string? costumeId)
    {
        (ItemType, CharacterId, CostumeId) = (itemType, characterId, costumeId);
        if (itemType != CostumeItemType.Unknown && (string.IsNullOrEmpty(characterId) || string.IsNullOrEmpty(costumeId)))
            throw new ArgumentException($"잘못된 아이템 생성입니다. {itemType} {characterId} {costumeId}");
    }

    /// <summary>Reads a key such as "Jacket/ziriz/379"; throws when it doesn't have three parts.</summary>
    public static CostumeItem FromUniqueKey(string uniqueKey)
    {
        var parts = uniqueKey.Split(SEPARATOR);
        if (parts.Length != 3) throw new ArgumentException("Invalid UniqueKey: " + uniqueKey);
        return new() { ItemType = ParseType(parts[0]), CharacterId = parts[1], CostumeId = parts[2] };
    }

    /// <summary>Reads a key that comes from outside the game; null unless it has three parts and a known type.</summary>
    public static CostumeItem? ReadUniqueKey(string key) =>
        key.Split(SEPARATOR) is [var type, { Length: > 0 }, { Length: > 0 }] && ParseType(type) != CostumeItemType.Unknown ? FromUniqueKey(key) : null;

    /// <summary>Reads a key such as "Jacket/379", or for a hairstyle "Cosmetic/ziriz/1".</summary>
    public static CostumeItem FromShareKey(string shareKey)
    {
        var parts = shareKey.Split(SEPARATOR);
        var type = ParseType(parts[0]);
        return parts.Length switch
        {
            2 => new() { ItemType = type, CostumeId = parts[1] },
            3 when type == CostumeItemType.Cosmetic => new() { ItemType = type, CharacterId = parts[1], CostumeId = parts[2] },
            _ => throw new ArgumentException("Invalid ShareKey: " + shareKey)
        };
    }

    public static string GetUniqueKey(CostumeItemType itemType, string? characterId, string? costumeId) =>
        itemType == CostumeItemType.Unknown ? "Unknown" : $"{itemType}{SEPARATOR}{characterId}{SEPARATOR}{costumeId}";

    public readonly string GetUniqueKey() => GetUniqueKey(ItemType, CharacterId, CostumeId);

    /// <summary>Returns the key under which characters with the same body share clothes and colours. Hairstyles aren't shared.</summary>
    public readonly string GetShareKey() =>
        ItemType is CostumeItemType.Cosmetic or CostumeItemType.Unknown ? GetUniqueKey() : $"{ItemType}{SEPARATOR}{CostumeId}";

    public readonly string? GetValidCostumeId() => ItemType == CostumeItemType.Unknown ? null : CostumeId;

    public static bool operator ==(CostumeItem a, CostumeItem b) => a.Equals(b);
    public static bool operator !=(CostumeItem a, CostumeItem b) => !a.Equals(b);
    public readonly bool Equals(CostumeItem other) => ItemType == other.ItemType && CharacterId == other.CharacterId && CostumeId == other.CostumeId;
    public override readonly bool Equals(object? other) => other is CostumeItem item && Equals(item);
    public override readonly int GetHashCode() => HashCode.Combine(ItemType, CharacterId, CostumeId);
    public override readonly string ToString() => GetUniqueKey();

    static CostumeItemType ParseType(string name) =>
        Enum.TryParse<CostumeItemType>(name, out var type) && Enum.IsDefined(type) && !char.IsDigit(name[0]) ? type : CostumeItemType.Unknown;
}
