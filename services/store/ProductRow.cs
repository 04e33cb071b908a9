using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>Something that is sold for money. Its id is the name that follows the game's own in the store.</summary>
public class ProductRow : TableRow
{
    /// <summary>The text id of the name that players read.</summary>
    public string Title = "";

    /// <summary>In dollars.</summary>
    public float Price;

    /// <summary>"Coin_1500", "BoosterBomb_2"; what is infinite counts in minutes.</summary>
    public List<string> Goods = [];

    /// <summary>Unique keys.</summary>
    public List<string> Costumes = [];

    /// <summary>The server draws one of these. Products with the same list share it: nobody gets a piece twice.</summary>
    public List<string> OneCostumeOf = [];

    /// <summary>Of a piggy bank: the fewest and the most coins that it pays.</summary>
    public int ArgMin, ArgMax;

    /// <summary>"shopItem=4": what the client reads as <see cref="BillingModule.PayItemArgs"/>.</summary>
    public List<string> Args = [];

    public string ProductId => ProductIdOf(Id);

    public static string ProductIdOf(string name) => $"{AppKey.BUNDLE_ID}_{name}";

    /// <summary>Without what <see cref="ProductTable.Sound"/> has taken out.</summary>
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

    /// <summary>Reads "Name_Number"; none for what a shop row cannot hold.</summary>
    internal static (ServerItemType Type, int Count)? ReadGood(string good) =>
        good.Split('_') is [var name, var number] && Enum.TryParse<ServerItemType>(name, out var type) && int.TryParse(number, out var count)
        && count > 0 && (type == ServerItemType.Coin || new PayItemRow().GoodsBesideCoins().Any(each => each.Type == type))
            ? (type, count)
            : null;

    int CountOf(ServerItemType type) => Goods.Select(ReadGood).Sum(good => good?.Type == type ? good.Value.Count : 0);
}
