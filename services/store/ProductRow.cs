using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>Something that is sold for money. Its id, with the game's own in front, is its name in the store.</summary>
public class ProductRow : TableRow
{
    /// <summary>The id of the text that players see as the product's name.</summary>
    public string Title = "";

    /// <summary>The price in dollars.</summary>
    public float Price;

    /// <summary>The goods with their numbers, such as "Coin_1500" or "BoosterBomb_2". Unlimited goods count in minutes.</summary>
    public List<string> Goods = [];

    /// <summary>The unique keys of the costumes that the product brings.</summary>
    public List<string> Costumes = [];

    /// <summary>Costumes of which the server draws one. Products with the same list share it: nobody gets a costume twice.</summary>
    public List<string> OneCostumeOf = [];

    /// <summary>The fewest and the most coins that a piggy bank pays.</summary>
    public int ArgMin, ArgMax;

    /// <summary>Settings for the client, such as "shopItem=4"; it reads them as <see cref="BillingModule.PayItemArgs"/>.</summary>
    public List<string> Args = [];

    public string ProductId => ProductIdOf(Id);

    public static string ProductIdOf(string name) => $"{AppKey.BUNDLE_ID}_{name}";

    /// <summary>Makes the row of the shop. It lacks whatever <see cref="ProductTable.Sound"/> has removed.</summary>
    public PayItemRow ToPayItem() => new()
    {
        Id = Id,
        ProductId = ProductId,
        Price = Price,
        CashCoin = CountOf(ServerItemType.Coin),
        RocketAndButterfly = CountOf(ServerItemType.BoosterRocketAndButterfly),
        Bomb = CountOf(ServerItemType.BoosterBomb),
        Cube = CountOf(ServerItemType.BoosterCube),
        Eraser = CountOf(ServerItemType.Eraser),
        Scissors = CountOf(ServerItemType.Scissors),
        Hammer = CountOf(ServerItemType.Hammer),
        InfiniteHeart = CountOf(ServerItemType.InfiniteHeart),
        InfiniteBoosterRnB = CountOf(ServerItemType.InfiniteBoosterRnB),
        InfiniteBoosterBomb = CountOf(ServerItemType.InfiniteBoosterBomb),
        InfiniteBoosterCube = CountOf(ServerItemType.InfiniteBoosterCube),
        SeasonCoin = CountOf(ServerItemType.SeasonCoin),
        ArgMin = ArgMin,
        ArgMax = ArgMax,
        Costumes = string.Join(',', Costumes),
        ArgsForClient = string.Join(',', Args.Prepend("title=" + Title)),
        Active = true,
    };

    /// <summary>Reads a good with its number, written "Name_Number"; null when a row of the shop cannot hold it.</summary>
    internal static (ServerItemType Type, int Count)? ReadGood(string good) =>
        good.Split('_') is [var name, var number] && Enum.TryParse<ServerItemType>(name, out var type) && int.TryParse(number, out var count)
        && count > 0 && (type == ServerItemType.Coin || new PayItemRow().GoodsBesideCoins().Any(each => each.Type == type))
            ? (type, count)
            : null;

    int CountOf(ServerItemType type) => Goods.Select(ReadGood).Sum(good => good?.Type == type ? good.Value.Count : 0);
}
