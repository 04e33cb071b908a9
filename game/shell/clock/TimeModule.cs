namespace Varnok;

/// <summary>The clock that agrees with the server's.</summary>
public class TimeModule : Module;
