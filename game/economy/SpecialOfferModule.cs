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

    /// <summary>Shows what a product brings to wear. No product does yet.</summary>
    public static Dialog? ShowCostumeView(string productId) => null;
}
