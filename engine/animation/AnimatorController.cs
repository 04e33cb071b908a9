namespace Engine;

/// <summary>States with their clips, from one file.</summary>
public sealed class AnimatorController : EngineObject
{
    /// <summary>In the order of the file.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; internal set; } = [];

    internal List<AnimatorState> States { get; } = [];
    internal AnimatorState? Default { get; set; }

    internal AnimatorState? Find(int hash) => States.Find(state => state.Hash == hash || state.FullHash == hash);
}
