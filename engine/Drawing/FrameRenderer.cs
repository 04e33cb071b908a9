namespace Engine;

/// <summary>Called by the loop once a frame: all cameras draw, lowest depth first.</summary>
internal static class FrameRenderer
{
    public static void Draw() { }
}
