namespace Varnok;

/// <summary>The tools a player can use on the board.</summary>
public class ItemModule : Module;
