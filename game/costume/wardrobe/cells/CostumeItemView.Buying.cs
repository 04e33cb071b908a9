namespace Varnok;

// The part of a costume's cell that buys the costume.
public partial class CostumeItemView
{
    /// <summary>Asks once for the costumes of all cells, and takes coins and tickets. Returns true when all are owned afterwards.</summary>
    /// <param name="checkSeen">True to mark the costumes as seen, so that they aren't shown as new.</param>
    public static IEnumerator<ChoreReturn<bool>> Buy(List<CostumeItemView> views, bool checkSeen)
    {
        var total = views.Aggregate(new CostumeSalePrice(), (sum, view) => sum + view.Price);
        var dialog = CostumeBuyDialog.Show(views.ConvertAll(view => view.Item), total, DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside);
        yield return ChoreReturn.Control(dialog.WaitForClose());
        if (!dialog.IsConfirmed) yield return false;

        if (SyncResources.Coin < total.Gold)
        {
            yield return ChoreReturn.Control(DialogSequence.PurchaseCoin(DialogOptions.AutoCloseChildDialog));
            yield return false;
        }
        if (SyncResources.EventTicket < total.EventTicket)
        {
            yield return ChoreReturn.Control(EventTicketStatus.ShowNoticeDialog());
            yield return false;
        }
        SoundModule.PlaySound("PayCoin");
        yield return PayAndCollectAll(views, checkSeen);
    }

    static bool PayAndCollectAll(List<CostumeItemView> views, bool checkSeen) => views.TrueForAll(view => view.PayAndCollect(checkSeen));

    /// <summary>Gets a costume that costs watching an advert. Returns true when the player has watched it to the end.</summary>
    public IEnumerator<ChoreReturn<bool>> CostumeBuyByAd()
    {
        if (!adModule.IsActive(AdKind.BonusCostume)) yield return false;
        if (!adModule.IsAvailable(AdKind.BonusCostume))
        {
            var (title, text) = (I18N.GetText("dialog_costumeLockedAdvertise"), I18N.GetText("desc_costumeLockedAdvertise2"));
            yield return ChoreReturn.Control(BasicDialog.Wait(title, text, I18N.GetText("btn_ok"), DialogOptions.AutoClose));
            yield return false;
        }
        if (!adModule.Show(AdKind.BonusCostume)) yield return false;
        var finished = WaitFor.Message<AdModule.WatchFinished>();
        yield return finished;
        if (!finished.Message.Success || !PayAndCollect(checkSeen: true)) yield return false;
        yield return ChoreReturn.Control(TownUtility.CostumeRewardDialogChore(Item, title: "", desc: "", DialogOptions.AutoClose));
        yield return true;
    }

    bool PayAndCollect(bool checkSeen)
    {
        if (Price != default && !syncModule.BuyCostume(Item.GetUniqueKey(), Price)) return false;
        wardrobeModule.Collect(Item, checkSeen);
        SetState(CostumeState.Collected);
        return true;
    }
}
