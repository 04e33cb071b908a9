namespace Varnok;

// Stage files contain the values of these enumerations as numbers.

/// <summary>What a cell contains when the stage begins.</summary>
public enum CellType
{
    None,
    Empty,
    Filled,
    Color,
    Group,
    Bomb,
    Cherry,
    Icecream,
    Pudding,
    FlowerPot,
    Gemstone,
    ButtonBox,
    Coffee,
    Balloon,
    Bulb,
    Battery,
    DyeBottle,
    Iron,
    BombBalloon,
    FilledLock,
    MagicianHat,
    YarnBasket,
    PuddingBundleHorizontal,
    PuddingBundleVertical,
}

public enum SpawnType { None, Basic, Icecream, Special }

public enum OverlayTileType { None, Pin, Ice, Cotton, Box }

public enum GimmickType { None, Dye, Wire, Muffler }

/// <summary>What a generator can make. The colours are in another order than in <see cref="TileColor"/>.</summary>
public enum SpawnTile
{
    Color,
    ColorRed,
    ColorGreen,
    ColorBlue,
    ColorCyan,
    ColorYellow,
    ColorMagenta,
    Group1,
    Group2,
    Group3,
    Group4,
    Group5,
    Group6,
    Homing,
    Horizontal,
    Vertical,
    Round,
    Cube,
    Icecream,
    PuddingLv1,
    PuddingLv2,
    PuddingLv3,
    GemstoneLv1,
    GemstoneLv2,
    GemstoneLv3,
}

public enum SummonType
{
    Homing,
    Horizontal,
    Vertical,
    Round,
    Cube,
    Pin,
    Ice,
    Balloon,
    BombBalloon,
    Pudding,
    Coffee,
    Gemstone,
    GiftBoxRed,
    GiftBoxGreen,
    GiftBoxYellow,
    GiftBoxBlue,
    GiftBoxCyan,
    GiftBoxMagenta,
}

public static class OverlayTileTypeEx
{
    /// <summary>Returns the order in which overlays are placed: ice directly around the piece, others around the ice.</summary>
    public static int GetPriority(this OverlayTileType type) => type switch
    {
        OverlayTileType.Ice => 1,
        OverlayTileType.Pin or OverlayTileType.Cotton or OverlayTileType.Box => 2,
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
