namespace Engine;

/// <summary>Figures of the last frame.</summary>
public static class FrameStats
{
    public static float EngineMs { get; internal set; }

    /// <summary>The part of it in which the graphics library took the picture over.</summary>
    public static float GraphicsMs { get; internal set; }
    public static float FrameMs { get; internal set; }
    public static int DrawCalls { get; internal set; }
    public static int Vertices { get; internal set; }
    public static long AllocatedBytes { get; internal set; }
}
