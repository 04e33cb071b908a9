namespace Varnok;

/// <summary>Hearts given and asked for among friends.</summary>
public class HeartTransfer : Module;
