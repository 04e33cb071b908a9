namespace Varnok;

/// <summary>Reports where players came from.</summary>
public class HvAdsModule : Module;
