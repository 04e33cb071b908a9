namespace Quorin;

public static class AnimatorExtMethod
{
    /// <summary>The first clip of that name in the animator's controller.</summary>
    public static AnimationClip? SearchRuntimeClip(this Animator animator, string name) =>
        animator.Controller.OrNull()?.Clips.FirstOrDefault(clip => clip.Name == name);
}
