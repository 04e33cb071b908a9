using System.Diagnostics;

namespace Quorin;

/// <summary>Switches of the framework that are fixed when it is built.</summary>
public static class FrameworkOption
{
    /// <summary>Whether messages are sent in the calling cord's loop. Must stay off, or cords could not answer the main thread.</summary>
    public static bool CordAwareDispatch { get; set; }

    public static bool DebugMode { get; set; }
    public static bool PoolingOffMode { get; set; }

    static FrameworkOption()
    {
        DetectDebugMode();
        DetectPoolingOffMode();
    }

    [Conditional("KORBA_DEBUG")]
    static void DetectDebugMode() => DebugMode = true;

    [Conditional("KORBA_POOLING_OFF")]
    static void DetectPoolingOffMode() => PoolingOffMode = true;
}
