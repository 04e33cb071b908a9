namespace Varnok.Protocol;

public static class ServerItemTypeUtil
{
    /// <summary>The kinds that have a balance, on the server and in the game. The game announces changes in this order.</summary>
    public static readonly IReadOnlyList<ServerItemType> Counted =
    [
        ServerItemType.Coin, ServerItemType.Star, ServerItemType.EventTicket,
        ServerItemType.BoosterRocketAndButterfly, ServerItemType.BoosterBomb, ServerItemType.BoosterCube,
        ServerItemType.Eraser, ServerItemType.Scissors, ServerItemType.Hammer, ServerItemType.SeasonCoin, ServerItemType.Mannequin,
    ];

    /// <summary>Whether the number of an item is a count, and not minutes.</summary>
    public static bool IsStackable(ServerItemType type) =>
        Enum.IsDefined(type) && !IsTimeLimited(type) && type is not (ServerItemType.Heart or ServerItemType.Costume);

    public static bool IsTimeLimited(ServerItemType type) => type is
        ServerItemType.InfiniteHeart or ServerItemType.InfiniteBoosterRnB or ServerItemType.InfiniteBoosterBomb or ServerItemType.InfiniteBoosterCube;

    /// <summary>Whether only the server uses this kind. It alone distinguishes bought coins from free ones.</summary>
    public static bool IsServerOnlyType(ServerItemType type) => type is ServerItemType.CashCoin or ServerItemType.FreeCoin;
    public static string StringName(ServerItemType type) => type.ToString();
}
