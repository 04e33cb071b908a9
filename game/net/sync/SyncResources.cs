namespace Varnok;

/// <summary>
/// What the player owns, including changes that the server hasn't confirmed yet, and data of the last login. Scenes without a login get the
/// values of a new account. Changes are made with <see cref="SyncReportModule"/>.
/// </summary>
public static class SyncResources
{
    /// <summary>The booster slots that are offered before a stage. Their order differs from that of the item types.</summary>
    static readonly (ServerItemType Type, PurchaseKind Kind)[] boosterSlots =
    [
        (ServerItemType.BoosterRocketAndButterfly, PurchaseKind.BoosterRocketAndButterfly),
        (ServerItemType.BoosterCube, PurchaseKind.BoosterCube),
        (ServerItemType.BoosterBomb, PurchaseKind.BoosterBomb),
    ];

    static readonly Inventory newAccount = InventoryModule.OfNewAccount().Client;

    public static string ServerName => Server?.ServerName ?? "";
    public static DateTime ServerTimeUtc => Server?.ServerTimeUtc ?? default;
    public static bool IsUserCreated => Server is { IsUserCreated: true };
    public static long UserId => Server?.UserId ?? 0;

    public static List<PayItemRow> PayItems => Reports?.PayItems ?? [];
    public static List<EventInfoRowV2> Events => Reports?.Events ?? [];
    public static InAppPayInfo InAppPayInfo => Reports?.InAppPayInfo ?? new();

    /// <summary>The main stage to play next.</summary>
    public static int StageNumber => Client.StageNumber;
    public static int Coin => Client.Coin;
    public static int Star => Client.Star;
    public static int EventTicket => Client.EventTicket;
    public static int BoosterRnB => Client.BoosterRnB;
    public static int BoosterBomb => Client.BoosterBomb;
    public static int BoosterCube => Client.BoosterCube;
    public static int Eraser => Client.Eraser;
    public static int Scissors => Client.Scissors;
    public static int Hammer => Client.Hammer;
    public static int SeasonCoin => Client.SeasonCoin;
    public static int Mannequin => Client.Mannequin;

    static Inventory Client => GameSystem.FindModule<InventoryModule>()?.Client ?? newAccount;
    static ServerModule? Server => GameSystem.FindModule<ServerModule>();
    static SyncReportModule? Reports => GameSystem.FindModule<SyncReportModule>();

    /// <summary>Returns the player's balance; 0 for a kind without one.</summary>
    public static int GetCount(ServerItemType type) => Client[type];

    public static ServerItemType BoosterIndexToType(int i) => BoosterSlot(i).Type;
    public static PurchaseKind BoosterIndexToPurchaseKind(int i) => BoosterSlot(i).Kind;
    public static int BoosterIndexToCount(int i) => GetCount(BoosterIndexToType(i));

    static (ServerItemType Type, PurchaseKind Kind) BoosterSlot(int i) =>
        (uint)i < boosterSlots.Length ? boosterSlots[i] : throw new ArgumentException("argument i should be in [0, 3) range.");
}
