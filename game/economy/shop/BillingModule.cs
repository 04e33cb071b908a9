using System.Collections;

namespace Varnok;

/// <summary>
/// Sells the shop's products: the store takes the payment and the server grants the goods, so nothing is added here. Keeps these products
/// with what the store says about them. Only <see cref="DialogSequence"/> sends requests to this module.
/// </summary>
public partial class BillingModule : Module
{
    const float PRODUCTS_TIMEOUT = 2;

    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Managed] Chore? timeOutChore;

    bool isInitialServerOpened, isInitialRestoreRequested, isTimeOut;

    /// <summary>The settings of a product beside its goods, which the server sends with its row.</summary>
    public class PayItemArgs(KeyValueLine line)
    {
        /// <summary>The product's place in the coin shop's short list; 0 if it isn't there.</summary>
        public readonly int ShopItemFirst = line.GetInt("shopItemFirst", 0);

        /// <summary>The product's place in the coin shop's long list; 0 if it isn't there.</summary>
        public readonly int ShopItem = line.GetInt("shopItem", 0);
        public readonly int ShopImage = line.GetInt("shopImage", 0);

        /// <summary>The label on the product: "mostPopular", "bestValue", "sale" or empty.</summary>
        public readonly string ShopTag = line["shopTag"] ?? "";

        /// <summary>The id of the text with its name.</summary>
        public readonly string Title = line["title"] ?? "";
        public readonly bool SpecialBg = line.GetBool("specialBg", defaultValue: false);

        /// <summary>The discount in percent.</summary>
        public readonly int Discount = line.GetInt("discount", 0);

        /// <summary>The id of the text under the preview of its costumes.</summary>
        public readonly string DescTextKey = line["descTextKey"] ?? "";

        /// <summary>The id of a second character who wears its costumes in the preview; empty for none.</summary>
        public readonly string ViewClone = line["viewClone"] ?? "";
    }

    /// <summary>The products in the server's order; null before the first login.</summary>
    public List<PayItemRow>? PayItems { get; private set; }
    public List<LuskProductInfo> LuskProductInfos { get; } = [];

    /// <summary>The settings of the products, by product id.</summary>
    public Dictionary<string, PayItemArgs> PayItemArgsDic { get; } = [];

    string UserId => serverModule.UserId.ToString();

    public static BillingModule GetModule() => GameSystem.FindModule<BillingModule>()!;

    public static bool WasEverBought(string? productId) => SyncResources.InAppPayInfo.BoughtIds?.Contains(productId ?? "") == true;

    public static LuskBillingInfo ToLuskBillingInfo(LuskModule.BillingInformation paid) =>
        new() { ProductId = paid.ProductId, StampToken = paid.StampToken, ServicePayload = paid.ServicePayload };

    public static LuskProductInfo ToLuskProductInfo(LuskModule.ProductInfo product) => new()
    {
        ProductId = product.ProductId,
        PriceAmountMicros = product.PriceAmountMicros,
        LocalizedDescription = product.LocalizedDescription,
        LocalizedPrice = product.LocalizedPrice,
        LocalizedTitle = product.LocalizedTitle,
        PriceCurrencyCode = product.PriceCurrencyCode,
    };

    /// <param name="id">The id of the product, not of its row.</param>
    public PayItemRow? FindPayItemById(string? id) => PayItems?.Find(row => row.ProductId == id);
    public PayItemArgs? FindPayItemArgsById(string? id) => PayItemArgsDic.GetValueOrDefault(id ?? "");

    /// <summary>Returns the products whose id contains the word.</summary>
    public List<PayItemRow> FindPayItemsByType(string type) => PayItems?.FindAll(row => row.ProductId?.Contains(type) == true) ?? [];
    public LuskProductInfo? FindProductById(string? productId) => LuskProductInfos.Find(product => product.ProductId == productId);

    /// <summary>Returns the price as the store writes it; for a product that the store doesn't know, the row's price in dollars.</summary>
    public string GetPriceText(PayItemRow row) => FindProductById(row.ProductId)?.LocalizedPrice ?? $"${row.Price}";

    /// <summary>Whether the game is connected to both the platform and the server.</summary>
    public bool IsEnabled()
    {
        if (luskModule.IsLogined && serverModule.IsOpened) return true;
        LogSystem.Info(luskModule.IsLogined ? "서버에 연결되어있지 않습니다." : "Lusk로그인 되어있지 않습니다.");
        return false;
    }

    static void AllowInput() => InputBlockModule.Allow(applyInstantly: false);

    IEnumerator CheckTimeOut()
    {
        yield return WaitFor.GameSeconds(PRODUCTS_TIMEOUT);
        isTimeOut = true;
        AllowInput();
    }

    [Handler]
    void Handler(SyncReportModule.ShopItemListUpdated msg)
    {
        PayItems = [];
        PayItemArgsDic.Clear();
        foreach (var row in msg.PayItems)
        {
            if (PayItemArgsDic.TryAdd(row.ProductId ?? "", new(new(row.ArgsForClient)))) PayItems.Add(row);
            else LogSystem.Warning($"The shop has the product {row.ProductId} twice");
        }
    }

    /// <summary>Asks the store for its prices, once while the game runs.</summary>
    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        if (isInitialServerOpened || PayItems == null || !IsEnabled()) return;
        isInitialServerOpened = true;
        InputBlockModule.BlockWaiting();
        timeOutChore = Chore.Execute(CheckTimeOut);
        luskModule.BillingRequestProducts([.. PayItemArgsDic.Keys.Union(GameDB.PayItemIdTable.Rows.Select(row => row.ProductId))]);
    }

    [Handler]
    void Handler(LuskModule.LuskProductInfoUpdated msg)
    {
        LuskProductInfos.AddRange(msg.LuskProducts.Select(ToLuskProductInfo));
        timeOutChore.SafeCancel();
        if (isInitialRestoreRequested) return;
        isInitialRestoreRequested = true;
        foreach (var productId in PayItemArgsDic.Keys.Where(id => FindProductById(id) == null))
            LogSystem.Warning("The store does not know the product " + productId);
        if (!isTimeOut) StartRestore(showProcessDialog: false);
    }
}
