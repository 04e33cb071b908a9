namespace Varnok.Protocol;

public static class PayItemRowUtil
{
    /// <summary>Every kind of thing that a row can bring but coins and costumes, also where it brings none.</summary>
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

    /// <summary>The unique keys of the row's costumes, as they are written.</summary>
    public static string[] CostumeKeys(this PayItemRow row) =>
        (row.Costumes ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>A package takes a whole column of the coin shop; two plain packs share one.</summary>
    public static bool IsPackage(this PayItemRow row) => row.RocketAndButterfly != 0 || row.Bomb != 0 || row.Cube != 0 || row.Eraser != 0;
}
