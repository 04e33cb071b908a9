namespace Varnok;

/// <summary>Keeps the running events.</summary>
public class EventManagerModule : Module;
