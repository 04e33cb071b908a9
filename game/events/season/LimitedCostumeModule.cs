using System.Collections;

namespace Varnok;

/// <summary>Buys the bundles of a season from the server, for coins or for season coins.</summary>
public class LimitedCostumeModule : Module
{
    /// <summary>A purchase whose reply has not been read: its costumes, what it was paid with, and how much of that is left if it was made.</summary>
    const string PENDING = "LimitedCostumePending", PENDING_CURRENCY = PENDING + "Currency", PENDING_BALANCE = PENDING + "Balance";

    /// <summary>Goes on when whoever began it has closed.</summary>
    [Managed] Chore? purchase;
    readonly InputHold input = new();

    /// <summary>A bundle of costumes. Whoever sells it says in which coins its price is.</summary>
    public readonly record struct ItemInfo(List<CostumeItem> Items, int Price)
    {
        public static ItemInfo Of(int price, params string[] costumeKeys) => new([.. costumeKeys.Select(key => CostumeItem.FromUniqueKey(key))], price);
    }

    /// <param name="funcOnSuccess">Runs before the costumes are presented.</param>
    public IEnumerator TryBuyItem(ItemInfo itemInfo, Action? funcOnSuccess)
    {
        if (SyncResources.Coin < itemInfo.Price)
        {
            yield return DialogSequence.PurchaseCoin(showCurrent: true, I18N.GetText("dialog_noCoin"), DialogOptions.AutoCloseChildDialog,
                funcOnSuccess: null, funcOnFail: null, funcOnCancel: null);
            yield break;
        }
        var request = new SyncReportModule.PurchaseCostumeReq { Costumes = itemInfo.Items, TotalPrice = itemInfo.Price };
        yield return ToItsEnd(Buy(request, itemInfo, ServerItemType.Coin, funcOnSuccess, DialogOptions.AutoClose));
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
        yield return ToItsEnd(Buy(request, itemInfo, ServerItemType.SeasonCoin, funcOnSuccess, DialogOptions.AutoCloseChildDialog));
    }

    public override void OnRegistered()
    {
        if (ConnectionModule.IsConnectable()) SettlePendingPurchase();
    }

    [DevCommand("Varnok Resource", "2018할로윈의상획득")]
    public void Get2018HalloweenClothes()
    {
        foreach (var (key, bundle) in SeasonCatalogue.EVENT_ITEMS)
            if (key.Contains("2018"))
                GameSystem.FindModule<WardrobeModule>()!.Collect(bundle.Items, checkSeen: false);
    }

    static int BalanceOf(ServerItemType currency) => currency == ServerItemType.Coin ? SyncResources.Coin : SyncResources.SeasonCoin;

    static void Keep(IEnumerable<CostumeItem> costumes)
    {
        CostumeStorage.CollectCostumes.UnionWith(costumes);
        StorageModule.SaveNow<CostumeStorage>();
        new WardrobeMenu.UpdateCall().Dispatch();
    }

    static void NotePendingPurchase(ItemInfo bundle, ServerItemType currency)
    {
        StashStorage.SetString(PENDING, string.Join('|', bundle.Items.Select(item => item.GetUniqueKey())));
        StashStorage.SetInt(PENDING_CURRENCY, (int)currency);
        StashStorage.SetInt(PENDING_BALANCE, BalanceOf(currency) - bundle.Price);
        StorageModule.SaveNow<StashStorage>();
    }

    static void ForgetPendingPurchase()
    {
        StashStorage.RemoveString(PENDING);
        StashStorage.RemoveInt(PENDING_CURRENCY);
        StashStorage.RemoveInt(PENDING_BALANCE);
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>The server keeps no costumes: after a lost reply only the balance tells whether they were paid for.</summary>
    static void SettlePendingPurchase()
    {
        if (StashStorage.GetString(PENDING, null) is not { } keys) return;
        if (BalanceOf((ServerItemType)StashStorage.GetInt(PENDING_CURRENCY, 0)) == StashStorage.GetInt(PENDING_BALANCE, -1))
            Keep(keys.Split('|').Select(key => CostumeItem.FromUniqueKey(key)));
        ForgetPendingPurchase();
    }

    IEnumerator ToItsEnd(IEnumerator routine)
    {
        if (purchase is { IsExecuting: true }) yield break;
        var chore = purchase = Chore.Create(routine);
        chore.OnFinished = _ => input.Release();
        chore.Execute();
        yield return WaitFor.Condition(() => !chore.IsExecuting);
    }

    IEnumerator Buy<T>(T request, ItemInfo bundle, ServerItemType currency, Action? funcOnSuccess, DialogOptions rewardOptions) where T : SuccessRequestBase
    {
        input.Take(isSeen: true);
        yield return ConnectionModule.AssureLogin();
        if (ConnectionModule.IsConnectable())
        {
            NotePendingPurchase(bundle, currency);
            yield return WaitFor.Reply(request);
        }
        input.Release();
        if (!request.Success)
        {
            yield return EventNotices.Tell("title_checkNetwork", "desc_checkNetwork", DialogOptions.AutoCloseChildDialog);
            yield break;
        }
        Keep(bundle.Items);
        ForgetPendingPurchase();
        funcOnSuccess?.Invoke();
        yield return TownUtility.CostumeRewardDialogChore(bundle.Items, I18N.GetText("title_newCostumes"), I18N.GetText("desc_newCostumes"), rewardOptions);
    }

    [Handler] void Handler(ServerModule.Opened msg) => SettlePendingPurchase();
}
