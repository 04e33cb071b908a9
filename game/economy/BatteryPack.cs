namespace Varnok;

/// <summary>Batteries of the photo studio.</summary>
public class BatteryPack : Module;
