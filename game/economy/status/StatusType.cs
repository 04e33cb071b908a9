namespace Varnok;

/// <summary>The counters of the status bar, one bit each.</summary>
[Flags]
public enum StatusType
{
    None = 0,
    Coin = 1,
    Star = 2,
    Heart = 4,
    EventTicket = 8,
    EventTime = 16,
    BatteryPack = 32,
    SeasonCoin = 64,
    Default = Coin | Star | Heart,
    NonstopEventDefault = Coin | EventTime | BatteryPack,

    /// <summary>All counters except for the season's coins, which are only shown on request.</summary>
    All = 63
}
