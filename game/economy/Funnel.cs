namespace Varnok;

/// <summary>Marks how far a player has come.</summary>
public class Funnel : Module;
