namespace Varnok;

/// <summary>Offers that run for a while.</summary>
public class SpecialOfferModule : Module;
