namespace Varnok;

/// <summary>Costumes on sale for a season.</summary>
public class LimitedCostumeModule : Module;
