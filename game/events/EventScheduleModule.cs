namespace Varnok;

/// <summary>Starts and ends events by the server's rows.</summary>
public class EventScheduleModule : Module;
