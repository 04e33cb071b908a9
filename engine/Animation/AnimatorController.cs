namespace Engine;

/// <summary>States with their clips, from one file.</summary>
public sealed class AnimatorController : EngineObject
{
    /// <summary>In the order of the file.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; internal set; } = [];
}
