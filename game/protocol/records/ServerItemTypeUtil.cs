namespace Varnok.Protocol;

public static class ServerItemTypeUtil
{
    const int Stackable = 0x18FBF9, TimeLimited = 0x70004;

    public static bool IsStackable(ServerItemType type) => IsIn(type, Stackable);
    public static bool IsTimeLimited(ServerItemType type) => IsIn(type, TimeLimited);

    /// <summary>Whether only the server uses this kind. It alone distinguishes bought coins from free ones.</summary>
    public static bool IsServerOnlyType(ServerItemType type) => type is ServerItemType.CashCoin or ServerItemType.FreeCoin;
    public static string StringName(ServerItemType type) => type.ToString();

    static bool IsIn(ServerItemType type, int set) => (int)type is >= 0 and <= 20 && (set >> (int)type & 1) != 0;
}
