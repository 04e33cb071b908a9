namespace Varnok;

public sealed record HvPPaymentInfo(string ProductId)
{
    public Dictionary<string, string> Meta { get; init; } = [];
    public Dictionary<string, string> ServicePayload { get; init; } = [];
}

/// <summary>Asks the platform's store for purchases that were paid but not delivered.</summary>
public sealed record HvPRestoreInfo
{
    public Dictionary<string, string> Meta { get; init; } = [];
    public Dictionary<string, string> ServicePayload { get; init; } = [];
    public string CharacterId { get; init; } = "";
}

public class HvPLuskRequestProductsResult : HvPResult
{
    /// <param name="PriceAmountMicros">The price in millionths of the currency.</param>
    public sealed record Product(string ProductId, long PriceAmountMicros, string LocalizedDescription, string LocalizedPrice,
        string LocalizedTitle, string PriceCurrencyCode, bool Valid);

    public List<Product> Products = [];
}

public class HvPLuskBillingResult : HvPResult
{
    /// <summary>The state of a transaction that has been paid; the game ignores all other states.</summary>
    public const int PAYMENT_COMPLETED = 35;

    /// <summary>Error codes: the player cancelled; the product is already paid for but not delivered.</summary>
    public const int USER_CANCELED = 100200, ALREADY_OWNED = 100201;

    /// <param name="StampToken">The receipt that the game server checks.</param>
    public sealed record Transaction(int State, string ProductId, string StampToken, string ServicePayload);

    public List<Transaction> BillingTransactions = [];
}
