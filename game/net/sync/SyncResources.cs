namespace Varnok;

/// <summary>
/// What the player owns as this side counts it, changes included that the server has not confirmed yet, and what the last login told.
/// In a scene without a login it answers as for a new account. Changes go through <see cref="SyncReportModule"/>.
/// </summary>
public static class SyncResources
{
    /// <summary>The slots before a stage; their order is not that of the kinds.</summary>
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

    /// <summary>The main stage to be played next.</summary>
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

    /// <summary>0 for a kind that is not counted.</summary>
    public static int GetCount(ServerItemType type) => Client[type];

    public static ServerItemType BoosterIndexToType(int i) => BoosterSlot(i).Type;
    public static PurchaseKind BoosterIndexToPurchaseKind(int i) => BoosterSlot(i).Kind;
    public static int BoosterIndexToCount(int i) => GetCount(BoosterIndexToType(i));

    static (ServerItemType Type, PurchaseKind Kind) BoosterSlot(int i) =>
        (uint)i < boosterSlots.Length ? boosterSlots[i] : throw new ArgumentException("argument i should be in [0, 3) range.");
}
