using Varnok.Protocol;

namespace Services;

/// <summary>What a player has earned. No balance goes below 0, and a sum that would overflow stays at the highest number.</summary>
public sealed class Account
{
    const int FIRST_COINS = 2000;

    /// <summary>The kinds that have a balance. Lives, timed items and costumes are the client's to keep.</summary>
    public static readonly IReadOnlyList<ServerItemType> Counted =
    [
        ServerItemType.Coin, ServerItemType.BoosterRocketAndButterfly, ServerItemType.BoosterBomb, ServerItemType.BoosterCube,
        ServerItemType.Eraser, ServerItemType.EventTicket, ServerItemType.Star, ServerItemType.Scissors, ServerItemType.Hammer,
        ServerItemType.SeasonCoin, ServerItemType.Mannequin,
    ];

    readonly Dictionary<ServerItemType, int> balances = [];

    internal Account() => StartOver();

    public long Id { get; internal init; }
    public DateTime CreatedUtc { get; internal init; }

    /// <summary>The main stage that is played next.</summary>
    public int StageNumber { get; set => field = Math.Max(value, 1); }

    /// <summary>The last login at which the player had not come far enough for limited offers.</summary>
    public DateTime? LastEarlyLoginUtc { get; internal set; }

    /// <summary>The day on which the player's limited offers begin.</summary>
    public DateTime OfferDayZero => (LastEarlyLoginUtc ?? CreatedUtc).Date;

    /// <summary>Reports up to this id are applied.</summary>
    public long LastReportId { get; internal set; }

    public string SnsId { get; internal set; } = "";
    public DailyRewardSolid Attendance { get; internal set; } = new();

    /// <summary>Free and bought coins are coins. A kind without a balance is always 0.</summary>
    public int this[ServerItemType type]
    {
        get => balances.GetValueOrDefault(BalanceOf(type));
        set
        {
            if (HasBalance(type)) balances[BalanceOf(type)] = Math.Max(value, 0);
        }
    }

    public static bool HasBalance(ServerItemType type) => Counted.Contains(BalanceOf(type));

    /// <summary>Every balance, zeros included: the client changes only those that are listed.</summary>
    public List<ServerItem> Totals() => [.. Counted.Select(type => ServerItem.NewStackable(type, this[type]))];

    // A negative amount counts as 0, so that spending never earns.
    internal void Add(ServerItemType type, int amount) => Change(type, Math.Max(amount, 0));
    internal void Take(ServerItemType type, int amount) => Change(type, -Math.Max(amount, 0));

    internal void Add(IEnumerable<ServerItem?>? items)
    {
        foreach (var item in items?.OfType<ServerItem>() ?? []) Add(item.Type, item.Count);
    }

    internal void Take(IEnumerable<ServerItem?>? items)
    {
        foreach (var item in items?.OfType<ServerItem>() ?? []) Take(item.Type, item.Count);
    }

    internal void Change(ServerItemType type, int by) => this[type] = int.CreateSaturating((long)this[type] + by);

    internal bool TryPay(ServerItemType currency, int price)
    {
        if (price < 0 || price > this[currency]) return false;
        Take(currency, price);
        return true;
    }

    /// <summary>Back to what a new player has.</summary>
    internal void StartOver()
    {
        balances.Clear();
        this[ServerItemType.Coin] = FIRST_COINS;
        this[ServerItemType.Mannequin] = 1;
        StageNumber = 1;
        Attendance = new DailyRewardSolid();
    }

    static ServerItemType BalanceOf(ServerItemType type) => ServerItemTypeUtil.IsServerOnlyType(type) ? ServerItemType.Coin : type;
}
