namespace Engine;

/// <summary>The states that an <see cref="Animator"/> can play, with their clips, read from one file.</summary>
public sealed class AnimatorController : EngineObject
{
    /// <summary>The clips of all states, each once, in the order of the file.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; internal set; } = [];

    internal List<AnimatorState> States { get; } = [];
    internal AnimatorState? Default { get; set; }

    internal AnimatorState? Find(int hash) => States.Find(state => state.Hash == hash || state.FullHash == hash);
}
