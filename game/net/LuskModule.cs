namespace Varnok;

/// <summary>Talks to the publisher's platform: entry, login, account, push.</summary>
public class LuskModule : Module;
