namespace Varnok;

/// <summary>Logs in step by step and guards the connection.</summary>
public class ConnectionModule : Module;
