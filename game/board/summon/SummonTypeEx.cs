/*
 * Maps summon types to bombs and gift box colours by enum offsets, so the order of members in
 * SummonType, BombType and TileColor must stay aligned.
 */
namespace Varnok;

public static class SummonTypeEx
{
    /// <summary>
    /// Homing has offset 0 and gives BombType.Homing; on None, SummonModule looks for a maker
    /// instead.
    /// </summary>
    public static BombType ToBombType(this SummonType type) =>
        type is >= SummonType.Homing and <= SummonType.Cube ? BombType.Homing + (type - SummonType.Homing) : BombType.None;

    public static bool IsGiftBox(this SummonType type) => type is >= SummonType.GiftBoxRed and <= SummonType.GiftBoxMagenta;

    /// <summary>Returns the colour of a gift box type; throws for any other type.</summary>
    public static TileColor ToTileColor(this SummonType type) =>
        type.IsGiftBox() ? (TileColor)(type - SummonType.GiftBoxRed) : throw new ArgumentOutOfRangeException(nameof(type));

    /// <summary>
    /// Reverses ToTileColor; both count from GiftBoxRed, so TileColor.Red must be 0.
    /// </summary>
    public static SummonType ToGiftBoxSummonType(this TileColor tileColor) =>
        tileColor is >= TileColor.Red and <= TileColor.Magenta
            ? SummonType.GiftBoxRed + (int)tileColor
            : throw new ArgumentOutOfRangeException(nameof(tileColor));

    /// <summary>
    /// Gemstone is tested apart from the range from Pin to Pudding.
    /// </summary>
    public static bool HasLevel(this SummonType type) => type is >= SummonType.Pin and <= SummonType.Pudding or SummonType.Gemstone;
}
