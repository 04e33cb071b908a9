/*
 * One number and one string serve all kinds of item, and Type decides what they mean. The factory
 * methods fill in the fields that a kind needs, and Dump reads them back by the same convention.
 * Only the three fields are sent, as the layout is made of public fields and not properties.
 */
namespace Varnok.Protocol;

/// <summary>Something that is given, bought or sent: its kind with a count, a number of minutes or a costume's key.</summary>
public class ServerItem
{
    /// <summary>
    /// Coin is 0, so an item created without a type counts as coins.
    /// </summary>
    public ServerItemType Type;
    public int IntArg;
    public string? StringArg;

    /// <summary>
    /// Count and Minute are two names for IntArg, as Desc and SenderName are for StringArg: setting
    /// one changes the other.
    /// </summary>
    public int Count { get => IntArg; set => IntArg = value; }
    public int Minute { get => IntArg; set => IntArg = value; }
    public string? Desc { get => StringArg; set => StringArg = value; }
    public string? SenderName { get => StringArg; set => StringArg = value; }

    /// <summary>
    /// Doesn't check that the type is stackable; NewInfiniteItem relies on this to store minutes as
    /// the count.
    /// </summary>
    public static ServerItem NewStackable(ServerItemType type, int count) => new() { Type = type, IntArg = count };
    public static ServerItem NewCoin(int amount) => NewStackable(ServerItemType.Coin, amount);
    public static ServerItem NewFreeCoin(int amount) => NewStackable(ServerItemType.FreeCoin, amount);
    public static ServerItem NewCashCoin(int amount) => NewStackable(ServerItemType.CashCoin, amount);
    public static ServerItem NewStar(int amount) => NewStackable(ServerItemType.Star, amount);
    public static ServerItem NewEventTicket(int amount) => NewStackable(ServerItemType.EventTicket, amount);
    public static ServerItem NewCostume(string costumeKey) => new() { Type = ServerItemType.Costume, StringArg = costumeKey };

    /// <summary>Creates an item that tells how often a kind of purchase was made.</summary>
    public static ServerItem NewPurchase(PurchaseKind kind, int times) => new() { Type = ServerItemType.None, IntArg = times, StringArg = $"{kind}" };

    /// <summary>
    /// InfiniteHeart with 30 gives IntArg 30, which Dump shows as "InfiniteHeart 30 Minutes"; Coin
    /// throws.
    /// </summary>
    public static ServerItem NewInfiniteItem(ServerItemType type, int minutes) =>
        ServerItemTypeUtil.IsTimeLimited(type) ? NewStackable(type, minutes) : throw new ArgumentException("Item is not Infinite type: " + type);

    /// <summary>
    /// Gives an independent copy, so changing its count leaves the source alone. A field added to
    /// the class must be added here too.
    /// </summary>
    public ServerItem Clone() => new() { Type = Type, IntArg = IntArg, StringArg = StringArg };

    /// <summary>Returns a description of the item for the log.</summary>
    public string Dump() => Type switch
    {
        ServerItemType.InfiniteHeart => $"InfiniteHeart {IntArg} Minutes",
        ServerItemType.InfiniteBoosterRnB => $"InfiniteBoosterRocketAndButterfly {IntArg} Minutes",
        ServerItemType.InfiniteBoosterBomb => $"InfiniteBoosterBomb {IntArg} Minutes",
        ServerItemType.InfiniteBoosterCube => $"InfiniteBoosterCube {IntArg} Minutes",
        ServerItemType.CashCoin => $"{IntArg} Coin(Cash)",
        ServerItemType.FreeCoin => $"{IntArg} Coin(Free)",
        ServerItemType.Costume => "Costume " + StringArg,
        ServerItemType.Heart or ServerItemType.NoMeaningYet => Type.ToString(),
        ServerItemType.None => "UnknownType",
        _ => Enum.IsDefined(Type) ? $"{IntArg} {Type}" : "UnknownType"
    };
}
