namespace Varnok;

/// <summary>Rewards for many tickets.</summary>
public class RunwayMileage : Module;
