using Varnok;

namespace Services;

/// <summary>
/// Stands in for an app store. No money is paid: on a sheet, the player chooses how the payment ends. A screen draws the sheet while
/// <see cref="OpenSheet"/> is set.
/// </summary>
public sealed class PretendStore(Func<string> findFolder)
{
    public const int FAILED = 100299;

    const double MICROS = 1e6;

    public enum Choice { Confirm, Cancel, Fail }

    /// <summary>The question that the player has to answer: whether to buy a product.</summary>
    public sealed record Sheet(string Title, string Price, Action<Choice> Answer);

    public Sheet? OpenSheet { get; private set; }

    ProductTable Products => field ??= ProductTable.Load();
    PaymentLedger Ledger => field ??= new(findFolder());

    internal HvPLuskRequestProductsResult.Product Describe(string productId)
    {
        if (Find(productId) is not { } row) return new(productId, PriceAmountMicros: 0, "", "", "", "", Valid: false);
        var title = I18N.GetText(row.Title);
        return new(productId, (long)Math.Round(Math.Round(row.Price, 2) * MICROS), title, $"${row.Price:F2}", title, "USD", Valid: true);
    }

    /// <param name="finish">Gets a function that writes the outcome into the platform's answer, which may fail.</param>
    internal void Pay(string productId, Action<Action<HvPLuskBillingResult>> finish)
    {
        var product = Describe(productId);
        if (!product.Valid || OpenSheet != null)
        {
            finish(result => result.ErrorCode = FAILED);
            return;
        }
        OpenSheet = new(product.LocalizedTitle, product.LocalizedPrice, choice =>
        {
            OpenSheet = null;
            finish(result => Settle(productId, choice, result));
        });
    }

    /// <summary>Lists all payments whose goods are not yet granted.</summary>
    internal IEnumerable<HvPLuskBillingResult.Transaction> Unfinished() => Ledger.All().Select(TransactionOf);

    static HvPLuskBillingResult.Transaction TransactionOf(PaymentLedger.Payment payment) =>
        new(HvPLuskBillingResult.PAYMENT_COMPLETED, payment.ProductId, payment.Stamp, ServicePayload: "{}");

    ProductRow? Find(string productId) => Products.Rows.Find(row => row.ProductId == productId);

    void Settle(string productId, Choice choice, HvPLuskBillingResult result)
    {
        if (choice != Choice.Confirm) result.ErrorCode = choice == Choice.Cancel ? HvPLuskBillingResult.USER_CANCELED : FAILED;
        else if (Ledger.All().Exists(payment => payment.ProductId == productId)) result.ErrorCode = HvPLuskBillingResult.ALREADY_OWNED;
        else result.BillingTransactions.Add(TransactionOf(Ledger.Add(productId)));
    }
}
