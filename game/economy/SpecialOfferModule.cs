namespace Varnok;

/// <summary>Offers that run for a while.</summary>
public class SpecialOfferModule : Module
{
    /// <summary>Opens the limited offer if it is due; succeeds when it was shown.</summary>
    public class OpenLimitedOfferReq : SuccessRequestBase
    {
        public bool UpdateOnly;
    }

    /// <summary>Opens the special offer if it is due; succeeds when it was shown.</summary>
    public class OpenSpecialOfferReq : SuccessRequestBase
    {
        public bool UpdateOnly;
    }

    /// <summary>What an offer's row tells the client.</summary>
    public class SpecialOfferArgs
    {
        /// <summary>0 for a special offer, any other for a limited one.</summary>
        public int Priority;

        /// <summary>The id of its name.</summary>
        public string PackageName = "";

        /// <summary>What its free product gives.</summary>
        public string EventRewardId = "";
        public int EventRewardKind;
    }

    /// <summary>The special offer was bought. Whoever ends it saves that at once.</summary>
    public class SpecialOfferPurchased : MessageBase;

    /// <summary>The last product of the limited offer was bought.</summary>
    public class LimitedOfferPurchased : MessageBase;

    /// <summary>The costumes that the server has granted since the offer's dialog was asked for.</summary>
    public List<CostumeItem> BuyResultCostumeItems { get; } = [];

    // No offer runs yet, and these answer so.
    public bool IsSpecialOfferOnSale => false;
    public SpecialOfferRow? GetSpecialOfferItem() => null;
    public SpecialOfferArgs? GetCurrentSpecialOfferArgs() => null;
    public SpecialOfferArgs? FindSpecialOfferArgsById(string? id) => null;
    public string GetSpecialOfferRemainTimeText() => "";
    public bool IsPurchaseFinishedOffer(string? id) => false;
    public bool IsSoldLimitedOfferPid(string pid) => false;
    public void AddSoldLimitedOfferPid(string pid) { }

    /// <summary>The dialog that sells the offer; it leaves the chosen product under "pid".</summary>
    public Dialog? ShowDialog(SpecialOfferRow offer, SpecialOfferArgs args, DialogOptions options) => null;

    /// <summary>Shows what a product brings to wear. No product does yet.</summary>
    public static Dialog? ShowCostumeView(string productId) => null;
}
