namespace Varnok;

/// <summary>Carries messages to the game server and back.</summary>
public class TSEModule : Module;
