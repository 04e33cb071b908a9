namespace Quorin;

public static class AnimatorExtMethod
{
    /// <summary>The first clip with this name in the animator's controller; null when there is none.</summary>
    public static AnimationClip? SearchRuntimeClip(this Animator animator, string name) =>
        animator.Controller.OrNull()?.Clips.FirstOrDefault(clip => clip.Name == name);
}
