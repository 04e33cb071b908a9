namespace Varnok;

/// <summary>
/// Decides which of the server's offers run. There are two slots: the special offer is chosen here, every other day at most, and lasts
/// some hours; the limited offer is the first of those whose dates hold, and lasts to their end.
/// </summary>
public partial class SpecialOfferModule : Module
{
    public const string BEGINNER_PACKAGE = "so0035", EXPERT_PACKAGE = "so0036", PACKAGE_90 = "so0025";
    public const string BEACH_CONTEST = "BeachContest", HALLOWEEN = "Halloween", CHRISTMAS = "christmas", BLACK_FRIDAY = "blackfriday";

    /// <summary>Limited offers are for those who have cleared it.</summary>
    public const int LIMITED_OFFER_STAGE = 14;

    readonly OfferSlot special = new(isLimited: false), limited = new(isLimited: true);
    readonly StashList shownOffers = new("SHOWN_SPECIAL_OFFERS");
    readonly StashList soldLimitedOfferPids = new("SOLD_LIMITED_OFFER");
    readonly StashList purchaseFinishedLimitedOfferIds = new("PURCHASE_FINISHED_LIMITED_OFFER_IDS");

    /// <summary>An offer has begun.</summary>
    public abstract class BeginMessageBase : MessageBase
    {
        public string OfferId = "";
        public SpecialOfferArgs Args = null!;
    }

    public class SpecialOfferBegin : BeginMessageBase;
    public class LimitedOfferBegin : BeginMessageBase;

    /// <summary>The slot is free, for whatever reason.</summary>
    public class SpecialOfferEnd : MessageBase;
    public class LimitedOfferEnd : MessageBase;

    /// <summary>The last product of the slot's offer was bought; this ends it.</summary>
    public class SpecialOfferPurchased : MessageBase;
    public class LimitedOfferPurchased : MessageBase;

    /// <summary>A countdown has run out; this ends the slot's offer.</summary>
    public class SpecialOfferExpired : MessageBase;
    public class LimitedOfferExpired : MessageBase;

    /// <summary>Those of the last login that can be sold, in the server's order.</summary>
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

    /// <summary>Empty when the time is over.</summary>
    public string GetSpecialOfferRemainTimeText() => OfferClock.GetRemainTimeText(special.EndTime, isCapped: true);
    public string GetLimitedOfferRemainTimeText() => OfferClock.GetRemainTimeText(limited.EndTime, isCapped: false);

    /// <summary>The offer runs in either slot.</summary>
    public bool IsOnSale(string? id) => special.Id == id && IsSpecialOfferOnSale || limited.Id == id && IsLimitedOfferOnSale;

    /// <summary>The offer has ever begun.</summary>
    public bool IsShownOffer(string? id) => shownOffers.Contains(id);
    public void AddShownOffer(string? id) => shownOffers.Add(id);
    public void ClearShownOffer() => shownOffers.Clear();

    /// <summary>The product was bought during the present limited offer.</summary>
    public bool IsSoldLimitedOfferPid(string? pid) => soldLimitedOfferPids.Contains(pid);
    public void AddSoldLimitedOfferPid(string? pid) => soldLimitedOfferPids.Add(pid);
    public void ClearSoldLimitedOfferPids() => soldLimitedOfferPids.Clear();

    /// <summary>The offer is known to be bought out, or has ended as a limited one.</summary>
    public bool IsPurchaseFinishedLimitedOfferId(string? id) => purchaseFinishedLimitedOfferIds.Contains(id);
    public void AddPurchaseFinishedLimitedOfferId(string? id) => purchaseFinishedLimitedOfferIds.Add(id);
    public void ClearPurchaseFinishedLimitedOfferIds() => purchaseFinishedLimitedOfferIds.Clear();

    public bool IsPurchasedProductId(SpecialOfferArgs args, string pid) =>
        args.Priority != 0 && args.SamePidEnable ? IsSoldLimitedOfferPid(pid) : BillingModule.WasEverBought(pid);

    /// <summary>Nothing of the offer is left to buy; that is remembered.</summary>
    public bool IsPurchaseFinishedOffer(string? id)
    {
        if (IsPurchaseFinishedLimitedOfferId(id) || FindSpecialOfferById(id) is not { } row) return true;
        if (!ProductsOf(row).All(pid => IsPurchasedProductId(SpecialOfferArgsDic[id!], pid))) return false;
        AddPurchaseFinishedLimitedOfferId(id);
        return true;
    }

    /// <summary>A key that is broken is logged and left out.</summary>
    /// <param name="owner">Who names the keys, for the log.</param>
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

    /// <summary>What is restored counts as bought. This module hears it for the piggy bank too, whose own is not there at the title.</summary>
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
