using Varnok.Protocol;

namespace Services;

/// <summary>A player's balances and progress. No balance goes below 0, and one that would overflow stays at the highest number.</summary>
public sealed class Account
{
    /// <summary>After the clock went back, the next leaps forward may all put it right.</summary>
    const int UNCOUNTED_LEAPS = 2;

    /// <summary>The most time between two requests that can't be a leap of the clock.</summary>
    static readonly TimeSpan shortPause = TimeSpan.FromHours(1);

    /// <summary>A calendar that is further ahead than any machine's clock is behind comes from a broken one.</summary>
    static readonly TimeSpan longestLead = TimeSpan.FromDays(365 * 100);

    readonly Dictionary<ServerItemType, int> balances = [];

    internal Account() => StartOver();

    public long Id { get; internal init; }
    public DateTime CreatedUtc { get; internal init; }

    /// <summary>The number of the main stage that is played next.</summary>
    public int StageNumber { get; set => field = Math.Max(value, 1); }

    /// <summary>
    /// The universal time by which events and offers take turns. It doesn't go back with the machine's clock: one that is behind for once
    /// must not end what is running, and after one that was ahead the turns just go on.
    /// </summary>
    public DateTime CalendarUtc { get; internal set; }

    /// <summary>The machine's time at the last request.</summary>
    public DateTime ClockUtc { get; internal set; }
    public TimeSpan CalendarLead => CalendarUtc - ClockUtc;

    /// <summary>How often there was more than a short pause between two requests since the clock last went back.</summary>
    public int Leaps { get; internal set; }

    /// <summary>The last login at which the player had not come far enough for limited offers; null when there was none.</summary>
    public DateTime? LastEarlyLoginUtc { get; internal set; }

    /// <summary>The day from which on the player gets limited offers.</summary>
    public DateTime OfferDayZero => (LastEarlyLoginUtc ?? CreatedUtc).Date;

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

    /// <summary>
    /// Moves the calendar on. While the clock is behind it, a longer pause may be a leap of the clock: the first ones count nothing, and each
    /// later one a day at most.
    /// </summary>
    internal void FollowClock(DateTime utcNow)
    {
        var passed = utcNow - ClockUtc;
        if (passed < -shortPause) Leaps = 0;
        else if (passed > shortPause && ++Leaps <= UNCOUNTED_LEAPS) passed = TimeSpan.Zero;
        ClockUtc = utcNow;
        CalendarUtc = utcNow >= CalendarUtc || CalendarUtc - utcNow > longestLead ? utcNow : CalendarUtc.AddTicks(Math.Clamp(passed.Ticks, 0, TimeSpan.TicksPerDay));
    }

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
