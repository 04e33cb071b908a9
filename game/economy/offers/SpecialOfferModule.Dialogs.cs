using System.Collections;

namespace Varnok;

// The part of the module that shows offers: when, and in which dialog.
public partial class SpecialOfferModule
{
    /// <summary>Begins the next offer if it is time, and opens its dialog if that is due. Succeeds when the dialog was shown.</summary>
    public abstract class OpenRequestBase : SuccessRequestBase
    {
        /// <summary>Whether to begin the offer without opening its dialog.</summary>
        public bool UpdateOnly;
    }

    public class OpenSpecialOfferReq : OpenRequestBase;
    public class OpenLimitedOfferReq : OpenRequestBase;

    /// <summary>Opens the running special offer at the player's request.</summary>
    public class OpenSpecialOffer : MessageBase;
    public class OpenLimitedOffer : MessageBase;

    /// <summary>Shows the dialog that sells the offer. When the player buys, its parameter "pid" names the chosen product.</summary>
    public static Dialog ShowDialog(SpecialOfferRow offer, SpecialOfferArgs args, DialogOptions options) => args switch
    {
        { Type: CHRISTMAS } => ChristmasOfferDialog.Show(offer, options),
        { Type: BEACH_CONTEST } => BeachContestOfferDialog.Show(offer, options),
        { Priority: 0 } => SpecialOfferDialog.Show(offer, options),
        _ => LimitedOfferDialog.Show(offer, LimitedOfferDialog.TemplateOf(args), options),
    };

    /// <summary>Shows characters in the costumes that a product brings; returns null for a product without costumes.</summary>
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

    // The player's arrival in the town waits for each reply, so no request may be dropped.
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
