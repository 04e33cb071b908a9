/*
 * Sends price, payment and restore requests to the platform's store and passes the answers on as
 * messages. A failed price request sends no message but is repeated through DelayedRetry, whose
 * counter and waiting chore are shared with the social network requests. Payments and restores are
 * not repeated; their result is sent either way, with receipts only on success.
 */
using Newtonsoft.Json;

namespace Varnok;

// The part of the module for the platform's store: prices, payments and unfinished purchases.
public partial class LuskModule
{
    List<string>? billingRequestList;

    /// <summary>Requests prices and texts of products, and sends <see cref="LuskProductInfoUpdated"/> if that succeeds.</summary>
    public void BillingRequestProducts(List<string> products)
    {
        billingRequestList = products;
        // Reset here and not in the overload below, which is also the retry's action: a reset
        // there would lift the limit of five retries.
        ResetRetryCount();
        BillingRequestProducts();
    }

    /// <summary>Requests the products of the last call again.</summary>
    public void BillingRequestProducts()
    {
        if (billingRequestList != null) Lusk.BillingRequestProducts(billingRequestList, OnBillingRequestProducts);
    }

    /// <summary>
    /// Takes the first transaction before filtering by state, so Information is null even on
    /// success if that one is not completed.
    /// </summary>
    public void BillingPayment(string userId, string itemId) => Lusk.BillingPayment(new(itemId) { Meta = BuyerOf(userId) }, result =>
        new BillingResult { Result = result, Information = result.IsSuccess ? Receipts(result.BillingTransactions.Take(1)).FirstOrDefault() : null }
            .Dispatch());

    public void BillingRestore(string userId, List<string> productIds, bool showProgressIndicator)
    {
        var info = new HvPRestoreInfo
        {
            Meta = BuyerOf(userId),
            ServicePayload = { ["productIds"] = JsonConvert.SerializeObject(productIds) },
            CharacterId = userId,
        };
        // Informations is null on failure, but an empty list when the request succeeds and nothing
        // was paid.
        Lusk.BillingRestore(info, showProgressIndicator, result =>
            new BillingRestoreResult { Result = result, Informations = result.IsSuccess ? Receipts(result.BillingTransactions) : null }.Dispatch());
    }

    Dictionary<string, string> BuyerOf(string userId) => new() { ["userId"] = userId, ["qosn"] = Qosn };

    static List<BillingInformation> Receipts(IEnumerable<HvPLuskBillingResult.Transaction> transactions) =>
    [
        .. transactions.Where(transaction => transaction.State == HvPLuskBillingResult.PAYMENT_COMPLETED)
            .Select(paid => new BillingInformation(paid.ProductId, paid.StampToken, paid.ServicePayload)),
    ];

    void OnBillingRequestProducts(HvPLuskRequestProductsResult result)
    {
        if (!result.IsSuccess)
        {
            // Does nothing while another retry is waiting.
            DelayedRetry(delay: 0, BillingRequestProducts);
            return;
        }
        var products = result.Products.Where(product => product.Valid).Select(product => new ProductInfo(product.ProductId,
            product.PriceAmountMicros, product.LocalizedDescription, product.LocalizedPrice, product.LocalizedTitle, product.PriceCurrencyCode));
        new LuskProductInfoUpdated { LuskProducts = [.. products] }.Dispatch();
    }
}
