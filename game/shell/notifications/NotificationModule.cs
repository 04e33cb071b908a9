namespace Varnok;

/// <summary>Short messages that slide in.</summary>
public class NotificationModule : Module;
