namespace Varnok;

/// <summary>Asks the server for developer favours.</summary>
public class ServerDevModule : Module;
