namespace Engine;

/// <summary>Times and counts of the last frame, for developers.</summary>
public static class FrameStats
{
    public static float EngineMs { get; internal set; }

    /// <summary>The part of <see cref="EngineMs"/> that sending the picture to the graphics library took.</summary>
    public static float GraphicsMs { get; internal set; }
    public static float FrameMs { get; internal set; }

    /// <summary>The main thread's processor time without the graphics library; a busy machine doesn't change it.</summary>
    public static float WorkMs { get; internal set; }

    /// <summary>The processor time of the main thread in the graphics library.</summary>
    public static float GraphicsWorkMs { get; internal set; }
    public static int DrawCalls { get; internal set; }
    public static int Vertices { get; internal set; }
    public static long AllocatedBytes { get; internal set; }
}
