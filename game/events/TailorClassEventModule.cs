namespace Varnok;

/// <summary>The tailor class event.</summary>
public class TailorClassEventModule : Module;
