namespace Varnok;

/// <summary>Lets the phone tremble.</summary>
public class HapticModule : Module;
