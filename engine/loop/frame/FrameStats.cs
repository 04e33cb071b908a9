namespace Engine;

/// <summary>Figures of the last frame.</summary>
public static class FrameStats
{
    public static float EngineMs { get; internal set; }

    /// <summary>The part of <see cref="EngineMs"/> in which the graphics library took the picture over.</summary>
    public static float GraphicsMs { get; internal set; }
    public static float FrameMs { get; internal set; }

    /// <summary>Processor time of the main thread, without the graphics library: a busy machine does not change it.</summary>
    public static float WorkMs { get; internal set; }

    /// <summary>Processor time of the main thread in the graphics library.</summary>
    public static float GraphicsWorkMs { get; internal set; }
    public static int DrawCalls { get; internal set; }
    public static int Vertices { get; internal set; }
    public static long AllocatedBytes { get; internal set; }
}
