namespace Varnok;

/// <summary>Shows the ad network's videos.</summary>
public class AdMobModule : Module;
