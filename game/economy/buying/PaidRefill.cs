namespace Varnok;

/// <summary>
/// A refill for coins. The server keeps neither lives nor batteries, so a purchase is noted until they are filled up: if nobody reads its
/// reply, the coins that the next login finds tell whether it was made.
/// </summary>
/// <param name="fillUp">False when nothing can be filled up yet.</param>
sealed class PaidRefill(PurchaseKind kind, Func<bool> fillUp)
{
    /// <summary>In the stash: the coins that are left if the noted purchase was made.</summary>
    readonly string key = "PENDING_REFILL_" + kind;

    public int Price { get; } = CoinPrices.Of(kind);

    /// <summary>Its value tells whether the refill was paid and filled up.</summary>
    public IEnumerator<ChoreReturn<bool>> Buy()
    {
        var purchase = PurchaseHelper.WaitForPurchaseReturn(kind, Note);
        yield return purchase;
        var isFilledUp = purchase.Value && fillUp();
        // Without a link nobody knows yet whether it has failed.
        if (isFilledUp || ConnectionModule.IsConnectable()) Forget();
        yield return isFilledUp;
    }

    /// <summary>Fills up what was paid for and never answered. The reply tells the coins as the server has them, before any report of later changes.</summary>
    public void Settle(SyncReqV3 sync)
    {
        if (!sync.Success || !StashStorage.IntKeys.TryGetValue(key, out var coinsLeft)) return;
        if (Inventory.GetStackableItemCount(sync.TotalItems ?? [], ServerItemType.Coin) == coinsLeft) fillUp();
        Forget();
    }

    void Note()
    {
        StashStorage.SetInt(key, SyncResources.Coin - Price);
        StorageModule.SaveNow<StashStorage>();
    }

    void Forget()
    {
        if (StashStorage.RemoveInt(key)) StorageModule.SaveNow<StashStorage>();
    }
}
