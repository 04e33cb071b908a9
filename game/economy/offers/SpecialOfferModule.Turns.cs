/*
 * Moves offers through their slots: a Find method picks a Choice or null, Begin stores it and
 * announces it, and a Finish method frees the slot and announces the end. Purchase and expiry
 * messages lead to the Finish methods. Looking for an offer can itself write to the save, because
 * IsPurchaseFinishedOffer remembers offers it finds sold out.
 */
namespace Varnok;

// The part of the module that chooses, begins and ends offers.
public partial class SpecialOfferModule
{
    const int SPECIAL_OFFER_STAGE = 23, LAST_BEGINNER_STAGE = 60, FIRST_PURCHASE_STAGE = 90;
    const int MOST_COINS = 99_999, HOURS_BETWEEN = 48;

    /// <summary>
    /// The id must be a key of SpecialOfferArgsDic, because Begin looks it up after taking the slot
    /// and would throw there.
    /// </summary>
    readonly record struct Choice(string Id, TimeSpan Duration);

    /// <summary>Whether the next arrival in the town would show an offer.</summary>
    public bool IsAnyOfferReady() =>
        special is { IsTaken: true, IsPopUpDue: true } || limited is { IsTaken: true, IsPopUpDue: true }
        || FindLimitedOfferItem() != null || FindSpecialOfferItem() != null;

    /// <summary>Begins the next special offer if it is time for one. Returns whether one has begun.</summary>
    public bool UpdateSpecialOffer() => Begin(special, FindSpecialOfferItem());
    public bool UpdateLimitedOffer() => Begin(limited, FindLimitedOfferItem());

    Choice? FindSpecialOfferItem()
    {
        if (IsSpecialOfferOnSale || SyncResources.Coin > MOST_COINS || !Level.IsCleared(SPECIAL_OFFER_STAGE)) return null;
        // The 48 hours count from the last start, not the end: after an offer of 6 hours, 42 more
        // must pass.
        if (OfferClock.Now < special.StartTime.AddHours(HOURS_BETWEEN) || ChooseSpecialOffer() is not { } id) return null;
        return new(id, TimeSpan.FromHours(SpecialOfferArgsDic[id].RemainTime));
    }

    string? ChooseSpecialOffer()
    {
        if (SyncResources.StageNumber <= LAST_BEGINNER_STAGE) return IsNew(BEGINNER_PACKAGE) ? BEGINNER_PACKAGE : Draw(args => args.To60);
        var hasNeverPaid = SyncResources.InAppPayInfo.BoughtIds is not { Count: > 0 };
        // The key is checked here because the caller indexes the dictionary with the result. IsNew
        // covers this for the other packages, since an unknown offer counts as finished. Without
        // IsNew, this package can return until the first purchase.
        if (Level.IsReached(FIRST_PURCHASE_STAGE) && hasNeverPaid && SpecialOfferArgsDic.ContainsKey(PACKAGE_90)) return PACKAGE_90;
        return IsNew(EXPERT_PACKAGE) ? EXPERT_PACKAGE : Draw(args => args.After60);

        bool IsNew(string id) => !IsShownOffer(id) && !IsPurchaseFinishedOffer(id);

        // Looks at priority and stage only, so offers shown or bought before can be drawn again.
        string? Draw(Func<SpecialOfferArgs, bool> fits) =>
            RandomEx.Range(SpecialOfferArgsDic.Where(offer => offer.Value.Priority == 0 && fits(offer.Value)).Select(offer => offer.Key).ToList());
    }

    Choice? FindLimitedOfferItem()
    {
        if (IsLimitedOfferOnSale || !Level.IsCleared(LIMITED_OFFER_STAGE)) return null;
        var now = OfferClock.UtcNow;
        // The begin is inclusive and the end exclusive. With priorities 0, 5 and 2, the 0 is left
        // out and 2 wins, or 5 if 2 is finished. Equal priorities keep the server's order.
        var first = SpecialOffers.Where(row => PriorityOf(row) != 0 && row.Begin <= now && now < row.End)
            .OrderBy(PriorityOf).FirstOrDefault(row => !IsPurchaseFinishedOffer(row.Id));
        return first == null ? null : new(first.Id!, first.End - now);

        int PriorityOf(SpecialOfferRow row) => SpecialOfferArgsDic[row.Id!].Priority;
    }

    bool Begin(OfferSlot slot, Choice? choice)
    {
        if (choice is not var (id, duration)) return false;
        slot.Take(id, duration);
        AddShownOffer(id);
        // Otherwise products bought in the previous limited offer would count as sold in this one
        // when SamePidEnable is set.
        if (slot.IsLimited) ClearSoldLimitedOfferPids();
        BeginMessageBase begin = slot.IsLimited ? new LimitedOfferBegin() : new SpecialOfferBegin();
        begin.OfferId = id;
        begin.Args = SpecialOfferArgsDic[id];
        begin.Dispatch();
        return true;
    }

    void FinishSpecialOffer()
    {
        // The start time stays, so the 48 hours go on counting, and the id isn't listed as
        // finished.
        special.Free();
        new SpecialOfferEnd().Dispatch();
    }

    /// <summary>Ends the limited offer, which never comes back, whatever the reason.</summary>
    /// <param name="finishOnly">Whether no other offer may follow. Otherwise, the next one begins at once after a beach offer.</param>
    void FinishLimitedOffer(bool finishOnly)
    {
        // Must be read before Free empties the id by which the arguments are found.
        var isFollowed = !finishOnly && GetCurrentLimitedOfferArgs()?.Type == BEACH_CONTEST;
        AddPurchaseFinishedLimitedOfferId(limited.Id);
        ClearSoldLimitedOfferPids();
        limited.Free();
        new LimitedOfferEnd().Dispatch();
        if (isFollowed) UpdateLimitedOffer();
    }

    /// <summary>Ends a beach offer that was bought already, according to the server.</summary>
    void ValidateLimitedOffer(bool finishOnly)
    {
        // Arguments exist only for offers that are also in SpecialOffers, so the row can't be null
        // here.
        if (GetCurrentLimitedOfferArgs()?.Type == BEACH_CONTEST && BillingModule.WasEverBought(GetLimitedOfferItem()!.ProductId1))
            FinishLimitedOffer(finishOnly);
    }

    [Handler] void Handler(SpecialOfferPurchased msg) => FinishSpecialOffer();
    [Handler] void Handler(SpecialOfferExpired msg) => FinishSpecialOffer();
    [Handler] void Handler(LimitedOfferPurchased msg) => FinishLimitedOffer(finishOnly: false);
    [Handler] void Handler(LimitedOfferExpired msg) => FinishLimitedOffer(finishOnly: false);
}
