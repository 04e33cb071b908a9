namespace Varnok;

/// <summary>Buys in the store.</summary>
public class BillingModule : Module;
