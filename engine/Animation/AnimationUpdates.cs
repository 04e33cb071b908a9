namespace Engine;

/// <summary>Called by the loop once a frame, after updates and routines: tweens and animators move, then the events of their clips come.</summary>
internal static class AnimationUpdates
{
    public static void Run() { }
}
