namespace Varnok;

/// <summary>Sends figures to the analytics service.</summary>
public class AnalyticsController : Module;
