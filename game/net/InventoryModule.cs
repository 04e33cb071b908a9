namespace Varnok;

/// <summary>Keeps what the player owns in step with the server.</summary>
public class InventoryModule : Module;
