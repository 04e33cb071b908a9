namespace Varnok;

/// <summary>Takes, saves and shares pictures.</summary>
public class ScreenshotModule : Module
{
    /// <summary>What shall not be in the picture hides until <see cref="CaptureEnd"/>.</summary>
    public class CaptureStart : MessageBase;
    public class CaptureEnd : MessageBase;
}
