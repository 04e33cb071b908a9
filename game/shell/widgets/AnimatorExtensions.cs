namespace Varnok;

/// <summary>Plays, awaits and resets the clips of an animator in the interface.</summary>
public static class AnimatorExtensions
{
    const string NOT_SUPPORTED = "Not supported";

    /// <summary>Plays the only clip of the animator and returns its length in seconds.</summary>
    public static float Play(this Animator animator)
    {
        if (OnlyClip(animator) is not { } clip)
        {
            EngineConsole.Error(NOT_SUPPORTED);
            return 0;
        }
        animator.Play(clip.Name);
        return clip.Length;
    }

    /// <summary>Plays a state. Yield the result to wait for the state's length in real time.</summary>
    public static ChoreInstruction WaitForPlay(this Animator animator, string stateName)
    {
        animator.Play(stateName);
        animator.Update(0);
        return WaitFor.Seconds(animator.GetState().Length);
    }

    /// <summary>Restarts the current state. An animator that is inactive shows the first pose of its default clip instead.</summary>
    /// <param name="defaultClipHint">The name of the default clip, which is needed when there are several.</param>
    public static void Reset(this Animator animator, string? defaultClipHint = null)
    {
        if (!animator.Node.ActiveInHierarchy || !animator.Enabled)
        {
            FindDefaultClip(animator, defaultClipHint)?.Sample(animator.Node, time: 0);
            return;
        }
        for (var layer = 0; layer < animator.LayerCount; layer++)
            animator.Play(animator.GetState(layer).FullHash, layer, normalizedTime: 0);
    }

    static AnimationClip? FindDefaultClip(Animator animator, string? hint)
    {
        if (OnlyClip(animator) is { } only) return only;
        if (string.IsNullOrEmpty(hint))
        {
            EngineConsole.Error(NOT_SUPPORTED);
            return null;
        }
        var clip = animator.SearchRuntimeClip(hint);
        if (clip is null) EngineConsole.Error("Default AnimationClip not found");
        return clip;
    }

    static AnimationClip? OnlyClip(Animator animator) => animator.Controller.OrNull()?.Clips is [var clip] ? clip : null;
}
