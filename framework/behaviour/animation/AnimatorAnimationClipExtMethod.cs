using static Quorin.AnimatorAnimation;

namespace Quorin;

public static class AnimatorAnimationClipExtMethod
{
    /// <summary>The clip's current time as a fraction of its length; 0 when it has no length.</summary>
    public static float GetCurrentNormTime(this IClipInfo info) => info.Length > 0 ? info.CurrentTime / info.Length : 0;

    public static void SetCurrentNormTime(this IClipInfo info, float t) => info.CurrentTime = Math.Clamp(t, 0, 1) * info.Length;

    public static bool IsStopped(this IClipInfo info) => info.State == PlayState.Stopped;
    public static bool IsPlaying(this IClipInfo info) => info.State == PlayState.Playing;
    public static bool IsPaused(this IClipInfo info) => info.State == PlayState.Paused;
    public static bool IsDelaying(this IClipInfo info) => info.State == PlayState.Delaying;
}
