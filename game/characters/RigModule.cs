namespace Varnok;

/// <summary>Gives out skeletons, parts and colours.</summary>
public class RigModule : Module;
