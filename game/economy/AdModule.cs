namespace Varnok;

/// <summary>Decides when a rewarded ad may be watched.</summary>
public class AdModule : Module;
