namespace Varnok.Protocol;

public static class PayItemRowUtil
{
    /// <summary>Returns how much of each kind the product contains, even if it is none. Coins and costumes are left out.</summary>
    public static (ServerItemType Type, int Count)[] GoodsBesideCoins(this PayItemRow row) =>
    [
        (ServerItemType.BoosterRocketAndButterfly, row.RocketAndButterfly),
        (ServerItemType.BoosterBomb, row.Bomb),
        (ServerItemType.BoosterCube, row.Cube),
        (ServerItemType.Eraser, row.Eraser),
        (ServerItemType.Scissors, row.Scissors),
        (ServerItemType.Hammer, row.Hammer),
        (ServerItemType.InfiniteHeart, row.InfiniteHeart),
        (ServerItemType.InfiniteBoosterRnB, row.InfiniteBoosterRnB),
        (ServerItemType.InfiniteBoosterBomb, row.InfiniteBoosterBomb),
        (ServerItemType.InfiniteBoosterCube, row.InfiniteBoosterCube),
        (ServerItemType.SeasonCoin, row.SeasonCoin),
    ];

    /// <summary>Returns the unique keys of the product's costumes, as they are written in the row.</summary>
    public static string[] CostumeKeys(this PayItemRow row) =>
        (row.Costumes ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>Whether the product contains boosters or erasers. Such a package takes a whole column of the coin shop.</summary>
    public static bool IsPackage(this PayItemRow row) => row.RocketAndButterfly != 0 || row.Bomb != 0 || row.Cube != 0 || row.Eraser != 0;
}
