namespace Varnok;

/// <summary>The session with the game server.</summary>
public class ServerModule : Module;
