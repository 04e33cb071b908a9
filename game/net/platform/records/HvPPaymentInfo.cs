namespace Varnok;

/// <summary>What is to be bought, and for whom.</summary>
public sealed record HvPPaymentInfo(string ProductId)
{
    public Dictionary<string, string> Meta { get; init; } = [];
    public Dictionary<string, string> ServicePayload { get; init; } = [];
}

/// <summary>Whose unfinished purchases are looked for.</summary>
public sealed record HvPRestoreInfo
{
    public Dictionary<string, string> Meta { get; init; } = [];
    public Dictionary<string, string> ServicePayload { get; init; } = [];
    public string CharacterId { get; init; } = "";
}

public class HvPLuskRequestProductsResult : HvPResult
{
    /// <param name="PriceAmountMicros">In millionths of the currency.</param>
    public sealed record Product(string ProductId, long PriceAmountMicros, string LocalizedDescription, string LocalizedPrice,
        string LocalizedTitle, string PriceCurrencyCode, bool Valid);

    public List<Product> Products = [];
}

public class HvPLuskBillingResult : HvPResult
{
    /// <summary>The only state of a transaction that the game acts on.</summary>
    public const int PAYMENT_COMPLETED = 35;

    /// <summary>Error codes: the player has said no; the product is paid already, and not yet granted.</summary>
    public const int USER_CANCELED = 100200, ALREADY_OWNED = 100201;

    /// <param name="StampToken">The receipt that the game server checks.</param>
    public sealed record Transaction(int State, string ProductId, string StampToken, string ServicePayload);

    public List<Transaction> BillingTransactions = [];
}
