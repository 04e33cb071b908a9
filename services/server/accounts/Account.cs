using Varnok.Protocol;

namespace Services;

/// <summary>A player's balances and progress. No balance goes below 0, and one that would overflow stays at the highest number.</summary>
public sealed class Account
{
    readonly Dictionary<ServerItemType, int> balances = [];

    internal Account() => StartOver();

    public long Id { get; internal init; }
    public DateTime CreatedUtc { get; internal init; }

    /// <summary>The number of the main stage that is played next.</summary>
    public int StageNumber { get; set => field = Math.Max(value, 1); }

    /// <summary>When the player was last here without having come far enough for limited offers; null for never.</summary>
    public DateTime? LastEarlyVisitUtc { get; internal set; }

    /// <summary>The day from which on the player gets limited offers.</summary>
    public DateTime OfferDayZero => (LastEarlyVisitUtc ?? CreatedUtc).Date;

    /// <summary>The id of the last report that was applied. Reports with a lower or equal id were, too.</summary>
    public long LastReportId { get; internal set; }

    public string SnsId { get; internal set; } = "";
    public DailyRewardSolid Attendance { get; internal set; } = new();

    /// <summary>The balance of a kind of item; always 0 for kinds without one. Free and bought coins share the balance of coins.</summary>
    public int this[ServerItemType type]
    {
        get => balances.GetValueOrDefault(BalanceOf(type));
        set
        {
            if (HasBalance(type)) balances[BalanceOf(type)] = Math.Max(value, 0);
        }
    }

    /// <summary>Whether the server counts this kind. The client alone keeps lives, timed items and costumes.</summary>
    public static bool HasBalance(ServerItemType type) => ServerItemTypeUtil.Counted.Contains(BalanceOf(type));

    /// <summary>All balances in the order of their kinds. Zeros are included, since the client only changes what is listed.</summary>
    public List<ServerItem> Totals() => [.. ServerItemTypeUtil.Counted.Order().Select(type => ServerItem.NewStackable(type, this[type]))];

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

    /// <summary>Sets everything back to what a new player has.</summary>
    internal void StartOver()
    {
        balances.Clear();
        foreach (var item in FirstBalances.Items) this[item.Type] = item.Count;
        StageNumber = 1;
        Attendance = new DailyRewardSolid();
    }

    static ServerItemType BalanceOf(ServerItemType type) => ServerItemTypeUtil.IsServerOnlyType(type) ? ServerItemType.Coin : type;
}
