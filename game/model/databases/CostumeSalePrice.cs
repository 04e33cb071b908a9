namespace Varnok;

/// <summary>A price in coins and event tickets, or an advert to watch.</summary>
public record struct CostumeSalePrice
{
    const int TICKET_IN_COINS = 25, ADVERTISEMENT_IN_COINS = 75;

    public int Gold;
    public int EventTicket;
    public bool Advertisement;

    /// <summary>Returns the price of a costume that nobody can buy.</summary>
    public static CostumeSalePrice MaxValue() => new() { Gold = int.MaxValue, EventTicket = int.MaxValue };

    /// <summary>Adds the prices of several costumes, without adverts. If nobody can buy one of them, nobody can buy them all.</summary>
    public static CostumeSalePrice operator +(CostumeSalePrice a, CostumeSalePrice b) => new()
    {
        Gold = int.CreateSaturating((long)a.Gold + b.Gold),
        EventTicket = int.CreateSaturating((long)a.EventTicket + b.EventTicket),
    };

    public readonly bool IsValid() => Advertisement || Gold >= 0 && EventTicket >= 0;

    /// <summary>Returns the price converted to coins, to sort costumes by it.</summary>
    public readonly int GetAmount() => Advertisement ? ADVERTISEMENT_IN_COINS : Gold + TICKET_IN_COINS * EventTicket;
}
