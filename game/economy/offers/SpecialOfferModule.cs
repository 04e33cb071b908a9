namespace Varnok;

/// <summary>
/// Decides which of the server's offers run. There are two slots: the special offer is chosen here, every other day at most, and lasts some
/// hours; the limited offer is the most urgent of those whose dates include today, and lasts until its own end.
/// </summary>
public partial class SpecialOfferModule : Module
{
    public const string BEGINNER_PACKAGE = "so0035", EXPERT_PACKAGE = "so0036", PACKAGE_90 = "so0025";
    public const string BEACH_CONTEST = "BeachContest", HALLOWEEN = "Halloween", CHRISTMAS = "christmas", BLACK_FRIDAY = "blackfriday";

    /// <summary>The stage that must be cleared before limited offers begin.</summary>
    public const int LIMITED_OFFER_STAGE = 14;

    readonly OfferSlot special = new(isLimited: false), limited = new(isLimited: true);
    readonly StashList shownOffers = new("SHOWN_SPECIAL_OFFERS");
    readonly StashList soldLimitedOfferPids = new("SOLD_LIMITED_OFFER");
    readonly StashList purchaseFinishedLimitedOfferIds = new("PURCHASE_FINISHED_LIMITED_OFFER_IDS");

    /// <summary>The base of the messages that tell of a new offer.</summary>
    public abstract class BeginMessageBase : MessageBase
    {
        public string OfferId = "";
        public SpecialOfferArgs Args = null!;
    }

    public class SpecialOfferBegin : BeginMessageBase;
    public class LimitedOfferBegin : BeginMessageBase;

    /// <summary>Sent when no special offer is running any more, for whatever reason.</summary>
    public class SpecialOfferEnd : MessageBase;
    public class LimitedOfferEnd : MessageBase;

    /// <summary>Sent when nothing of the special offer is left to buy, which ends it.</summary>
    public class SpecialOfferPurchased : MessageBase;
    public class LimitedOfferPurchased : MessageBase;

    /// <summary>Sent when the time of the special offer has run out, which ends it.</summary>
    public class SpecialOfferExpired : MessageBase;
    public class LimitedOfferExpired : MessageBase;

    /// <summary>The offers whose products exist, in the server's order.</summary>
    public List<SpecialOfferRow> SpecialOffers { get; } = [];
    public Dictionary<string, SpecialOfferArgs> SpecialOfferArgsDic { get; } = [];

    /// <summary>The costumes that the server has granted since the offer's dialog was opened.</summary>
    public List<CostumeItem> BuyResultCostumeItems { get; } = [];

    public DateTime SpecialOfferEndTime => special.EndTime;
    public DateTime LimitedOfferEndTime => limited.EndTime;
    public bool IsSpecialOfferOnSale => IsOnSale(special);
    public bool IsLimitedOfferOnSale => IsOnSale(limited);

    public SpecialOfferArgs? FindSpecialOfferArgsById(string? id) => SpecialOfferArgsDic.GetValueOrDefault(id ?? "");
    public SpecialOfferRow? FindSpecialOfferById(string? id) => SpecialOffers.Find(row => row.Id == id);

    public string? GetCurrentSpecialOfferId() => special.Id;
    public string? GetCurrentLimitedOfferId() => limited.Id;
    public SpecialOfferArgs? GetCurrentSpecialOfferArgs() => FindSpecialOfferArgsById(special.Id);
    public SpecialOfferArgs? GetCurrentLimitedOfferArgs() => FindSpecialOfferArgsById(limited.Id);
    public SpecialOfferRow? GetSpecialOfferItem() => FindSpecialOfferById(special.Id);
    public SpecialOfferRow? GetLimitedOfferItem() => FindSpecialOfferById(limited.Id);

    /// <summary>Returns the remaining time as text; empty when it is over.</summary>
    public string GetSpecialOfferRemainTimeText() => OfferClock.GetRemainTimeText(special.EndTime, isCapped: true);
    public string GetLimitedOfferRemainTimeText() => OfferClock.GetRemainTimeText(limited.EndTime, isCapped: false);

    /// <summary>Whether this offer is running, in either slot.</summary>
    public bool IsOnSale(string? id) => special.Id == id && IsSpecialOfferOnSale || limited.Id == id && IsLimitedOfferOnSale;

    /// <summary>Whether the offer has ever begun.</summary>
    public bool IsShownOffer(string? id) => shownOffers.Contains(id);
    public void AddShownOffer(string? id) => shownOffers.Add(id);
    public void ClearShownOffer() => shownOffers.Clear();

    /// <summary>Whether the product was bought during the present limited offer.</summary>
    public bool IsSoldLimitedOfferPid(string? pid) => soldLimitedOfferPids.Contains(pid);
    public void AddSoldLimitedOfferPid(string? pid) => soldLimitedOfferPids.Add(pid);
    public void ClearSoldLimitedOfferPids() => soldLimitedOfferPids.Clear();

    /// <summary>Whether the offer is over for good: everything in it was bought, or its time as a limited offer has ended.</summary>
    public bool IsPurchaseFinishedLimitedOfferId(string? id) => purchaseFinishedLimitedOfferIds.Contains(id);
    public void AddPurchaseFinishedLimitedOfferId(string? id) => purchaseFinishedLimitedOfferIds.Add(id);
    public void ClearPurchaseFinishedLimitedOfferIds() => purchaseFinishedLimitedOfferIds.Clear();

    public bool IsPurchasedProductId(SpecialOfferArgs args, string pid) =>
        args.Priority != 0 && args.SamePidEnable ? IsSoldLimitedOfferPid(pid) : BillingModule.WasEverBought(pid);

    /// <summary>Whether nothing of the offer is left to buy, which is then remembered. Also true for an unknown offer.</summary>
    public bool IsPurchaseFinishedOffer(string? id)
    {
        if (IsPurchaseFinishedLimitedOfferId(id) || FindSpecialOfferById(id) is not { } row) return true;
        if (!ProductsOf(row).All(pid => IsPurchasedProductId(SpecialOfferArgsDic[id!], pid))) return false;
        AddPurchaseFinishedLimitedOfferId(id);
        return true;
    }

    /// <summary>Reads the keys of costumes. A broken key is logged and left out.</summary>
    /// <param name="owner">What names the keys, for the log.</param>
    public static List<CostumeItem> ReadCostumes(IEnumerable<string> keys, string owner)
    {
        List<CostumeItem> costumes = [];
        foreach (var key in keys)
        {
            if (CostumeItem.ReadUniqueKey(key) is { } costume) costumes.Add(costume);
            else LogSystem.Warning($"{owner} names the costume {key}, which is no key");
        }
        return costumes;
    }

    static IEnumerable<string> ProductsOf(SpecialOfferRow? row) =>
        new[] { row?.ProductId1, row?.ProductId2, row?.ProductId3 }.OfType<string>().Where(pid => pid.Length > 0);

    bool IsOnSale(OfferSlot slot) => FindSpecialOfferArgsById(slot.Id) != null && OfferClock.Now < slot.EndTime;

    [Handler]
    void Handler(SyncReportModule.ShopItemListUpdated msg)
    {
        SpecialOffers.Clear();
        SpecialOfferArgsDic.Clear();
        foreach (var row in msg.SpecialOffers)
        {
            if (row.ProductId1 != LimitedOfferDialog.FREE && !msg.PayItems.Exists(item => item.ProductId == row.ProductId1))
                LogSystem.Warning($"The offer {row.Id} sells the product {row.ProductId1}, which is missing");
            else if (row.Id is not { Length: > 0 } id || !SpecialOfferArgsDic.TryAdd(id, new(new(row.ArgsForClient))))
                LogSystem.Warning($"The offer {row.Id} has no id of its own");
            else SpecialOffers.Add(row);
        }
        if (special.IsTaken && GetSpecialOfferItem() == null) FinishSpecialOffer();
        if (limited.IsTaken && GetLimitedOfferItem() == null) FinishLimitedOffer(finishOnly: true);
    }

    [Handler]
    void Handler(InventoryModule.CostumeReceived msg) => BuyResultCostumeItems.Add(msg.CostumeItem);

    /// <summary>
    /// Counts restored products as bought, and ends offers that are sold out by that. Also does so for the piggy bank, because its module
    /// isn't there at the title.
    /// </summary>
    [Handler]
    void Handler(BillingModule.RestoreFinished msg)
    {
        foreach (var pid in msg.ProductIds) PiggyBankModule.RecordRestored(pid);
        if (ProductsOf(GetSpecialOfferItem()).Intersect(msg.ProductIds).Any()) FinishSpecialOffer();
        foreach (var pid in ProductsOf(GetLimitedOfferItem()).Intersect(msg.ProductIds)) AddSoldLimitedOfferPid(pid);
        if (limited.IsTaken && IsPurchaseFinishedOffer(limited.Id)) FinishLimitedOffer(finishOnly: false);
        ValidateLimitedOffer(finishOnly: false);
        StorageModule.SaveNow<StashStorage>();
    }
}
