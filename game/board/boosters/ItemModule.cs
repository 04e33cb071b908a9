namespace Varnok;

/// <summary>The place for the tools that a player uses on the board; all of them are still locked.</summary>
public class ItemModule : Module;
