namespace Engine;

/// <summary>Called by the loop once a frame, before the cameras draw: pre-layout calls, layouts, changed meshes.</summary>
internal static class CanvasUpdates
{
    public static void Run() { }
}
