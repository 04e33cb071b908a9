namespace Varnok;

/// <summary>A price in coins and event tickets, or a film to watch.</summary>
public record struct CostumeSalePrice
{
    const int TICKET_IN_COINS = 25, ADVERTISEMENT_IN_COINS = 75;

    public int Gold;
    public int EventTicket;
    public bool Advertisement;

    /// <summary>The price of a piece that nobody can buy.</summary>
    public static CostumeSalePrice MaxValue() => new() { Gold = int.MaxValue, EventTicket = int.MaxValue };

    /// <summary>What a whole basket costs; a film is never part of it. What nobody can buy stays so.</summary>
    public static CostumeSalePrice operator +(CostumeSalePrice a, CostumeSalePrice b) => new()
    {
        Gold = int.CreateSaturating((long)a.Gold + b.Gold),
        EventTicket = int.CreateSaturating((long)a.EventTicket + b.EventTicket),
    };

    public readonly bool IsValid() => Advertisement || Gold >= 0 && EventTicket >= 0;

    /// <summary>Orders pieces by price, whatever they cost.</summary>
    public readonly int GetAmount() => Advertisement ? ADVERTISEMENT_IN_COINS : Gold + TICKET_IN_COINS * EventTicket;
}
