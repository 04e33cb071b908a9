using System.Collections;

namespace Varnok;

/// <summary>Buys costumes of seasonal events from the server, for coins or season coins.</summary>
public class LimitedCostumeModule : Module
{
    /// <summary>The purchase under way. It continues even when the dialog that began it has closed.</summary>
    [Managed] Chore? purchase;
    readonly InputHold input = new();

    /// <summary>A bundle of costumes that is sold together. The price is in coins or season coins, depending on the shop.</summary>
    public readonly record struct ItemInfo(List<CostumeItem> Items, int Price)
    {
        public static ItemInfo Of(int price, params string[] costumeKeys) => new([.. costumeKeys.Select(key => CostumeItem.FromUniqueKey(key))], price);
    }

    /// <param name="funcOnSuccess">Called before the costumes are shown.</param>
    public IEnumerator TryBuyItem(ItemInfo itemInfo, Action? funcOnSuccess)
    {
        if (SyncResources.Coin < itemInfo.Price)
        {
            yield return DialogSequence.PurchaseCoin(DialogOptions.AutoCloseChildDialog);
            yield break;
        }
        var request = new SyncReportModule.PurchaseCostumeReq { Costumes = itemInfo.Items, TotalPrice = itemInfo.Price };
        yield return ToItsEnd(Buy(request, itemInfo, funcOnSuccess, DialogOptions.AutoClose));
    }

    /// <inheritdoc cref="TryBuyItem"/>
    public IEnumerator TryBuyItemWithSeasonCoin(ItemInfo itemInfo, Action? funcOnSuccess)
    {
        if (SyncResources.SeasonCoin < itemInfo.Price)
        {
            yield return EventNotices.Tell("dialog_notice", "dialog_noSeasonCoin", DialogOptions.AutoCloseChildDialog);
            yield break;
        }
        var request = new SyncReportModule.PurchaseBySeasonCoinReq { Costumes = itemInfo.Items, TotalSeasonCoinPrice = itemInfo.Price };
        yield return ToItsEnd(Buy(request, itemInfo, funcOnSuccess, DialogOptions.AutoCloseChildDialog));
    }

    [DevCommand("Varnok Resource", "2018할로윈의상획득")]
    public void Get2018HalloweenClothes()
    {
        foreach (var (key, bundle) in SeasonCatalogue.EVENT_ITEMS)
            if (key.Contains("2018"))
                GameSystem.FindModule<WardrobeModule>()!.Collect(bundle.Items, checkSeen: false);
    }

    static void Keep(IEnumerable<CostumeItem> costumes)
    {
        CostumeStorage.CollectCostumes.UnionWith(costumes);
        StorageModule.SaveNow<CostumeStorage>();
        new WardrobeMenu.UpdateCall().Dispatch();
    }

    IEnumerator ToItsEnd(IEnumerator routine)
    {
        if (purchase is { IsExecuting: true }) yield break;
        var chore = purchase = Chore.Create(routine);
        chore.OnFinished = _ => input.Release();
        chore.Execute();
        yield return WaitFor.Condition(() => !chore.IsExecuting);
    }

    IEnumerator Buy(SuccessRequestBase request, ItemInfo bundle, Action? funcOnSuccess, DialogOptions rewardOptions)
    {
        input.Take(isSeen: true);
        yield return ConnectionModule.AssureLogin();
        // The login may have brought these costumes, if they were paid for before.
        if (CostumeStorage.CollectCostumes.IsSupersetOf(bundle.Items)) request.Success = true;
        else if (ConnectionModule.IsConnectable()) yield return WaitFor.Reply(request);
        input.Release();
        if (!request.Success)
        {
            yield return EventNotices.Tell("title_checkNetwork", "desc_checkNetwork", DialogOptions.AutoCloseChildDialog);
            yield break;
        }
        Keep(bundle.Items);
        funcOnSuccess?.Invoke();
        yield return TownUtility.CostumeRewardDialogChore(bundle.Items, title: null, desc: null, rewardOptions);
    }
}
