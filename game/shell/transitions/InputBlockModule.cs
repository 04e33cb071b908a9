namespace Varnok;

/// <summary>Keeps fingers off while something happens.</summary>
public class InputBlockModule : Module;
