namespace Varnok;

/// <summary>Takes, saves and shares pictures.</summary>
public class ScreenshotModule : Module;
