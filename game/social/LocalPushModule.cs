namespace Varnok;

/// <summary>Reminders on the phone.</summary>
public class LocalPushModule : Module;
