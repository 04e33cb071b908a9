using System.Collections;

namespace Varnok;

/// <summary>When an offer is shown, and by which dialog.</summary>
public partial class SpecialOfferModule
{
    /// <summary>Begins the slot's next offer if it is time, and opens it if its pop-up is due; succeeds when it was shown.</summary>
    public abstract class OpenRequestBase : SuccessRequestBase
    {
        /// <summary>Nothing is opened.</summary>
        public bool UpdateOnly;
    }

    public class OpenSpecialOfferReq : OpenRequestBase;
    public class OpenLimitedOfferReq : OpenRequestBase;

    /// <summary>The player asks for the slot's offer.</summary>
    public class OpenSpecialOffer : MessageBase;
    public class OpenLimitedOffer : MessageBase;

    /// <summary>The dialog that sells the offer; it leaves the chosen product under "pid".</summary>
    public static Dialog ShowDialog(SpecialOfferRow offer, SpecialOfferArgs args, DialogOptions options) => args switch
    {
        { Type: CHRISTMAS } => ChristmasOfferDialog.Show(offer, options),
        { Type: BEACH_CONTEST } => BeachContestOfferDialog.Show(offer, options),
        { Priority: 0 } => SpecialOfferDialog.Show(offer, options),
        _ => LimitedOfferDialog.Show(offer, LimitedOfferDialog.TemplateOf(args), options),
    };

    /// <summary>Shows what a product brings to wear; none for a product without costumes.</summary>
    public static Dialog? ShowCostumeView(string? pid)
    {
        var billing = BillingModule.GetModule();
        if (billing.FindPayItemById(pid) is not { } row || billing.FindPayItemArgsById(pid) is not { } args) return null;
        var wearers = ReadCostumes(row.CostumeKeys(), $"The product {pid}").GroupBy(costume => costume.CharacterId!)
            .Select(costumes => new UICharacterInfo { CharacterId = costumes.Key, Costumes = [.. costumes] }).ToList();
        if (wearers.Count == 0) return null;
        if (wearers is [var only] && args.ViewClone.Length > 0) wearers.Insert(0, only.MakeClone(args.ViewClone));
        if (wearers is [var left, _]) left.Direction = UICharacterDirection.Right;
        return CostumeViewDialog.Show(args.DescTextKey, wearers, OfferDialog.CHILD_OPTIONS);
    }

    IEnumerator PopUp(OfferSlot slot, OpenRequestBase request)
    {
        var isShown = SyncReportModule.StoreEnable && !request.UpdateOnly && IsOnSale(slot) && slot.IsPopUpDue;
        if (isShown)
        {
            slot.NotePopUp();
            yield return OpenDialog(slot);
        }
        request.ReplyResult(isShown);
    }

    IEnumerator OpenDialog(OfferSlot slot)
    {
        if (IsOnSale(slot)) yield return DialogSequence.SpecialOffer(FindSpecialOfferById(slot.Id)!, DialogOptions.AutoCloseChildDialog);
    }

    // The arrival waits for each reply, so no request may be dropped.
    [RequestHandler(ChoreScheme.Multiple)]
    IEnumerator Handler(OpenSpecialOfferReq request)
    {
        UpdateSpecialOffer();
        yield return PopUp(special, request);
    }

    [RequestHandler(ChoreScheme.Multiple)]
    IEnumerator Handler(OpenLimitedOfferReq request)
    {
        ValidateLimitedOffer(finishOnly: true);
        UpdateLimitedOffer();
        yield return PopUp(limited, request);
    }

    [Handler] IEnumerator Handler(OpenSpecialOffer msg) => OpenDialog(special);
    [Handler] IEnumerator Handler(OpenLimitedOffer msg) => OpenDialog(limited);
}
