namespace Varnok;

/// <summary>Takes, saves and shares pictures.</summary>
public class ScreenshotModule : Module
{
    /// <summary>What shall not be in the picture hides until <see cref="CaptureEnd"/>.</summary>
    public class CaptureStart : MessageBase;
    public class CaptureEnd : MessageBase;

    /// <summary>The player has saved the picture, or closed its preview.</summary>
    public class Finished : MessageBase;

    /// <summary>False when no picture is taken, and so far none is.</summary>
    public static bool CaptureAndPreview(string shareText) => false;
}
