namespace Varnok;

/// <summary>Mail and friends.</summary>
public class MailModule : Module;
