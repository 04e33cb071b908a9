namespace Varnok;

/// <summary>Logs out and deletes accounts.</summary>
public class LogoutModule : Module;
