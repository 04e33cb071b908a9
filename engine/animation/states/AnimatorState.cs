namespace Engine;

/// <summary>One state of a controller: a clip with its speed, and the state that follows it.</summary>
internal sealed class AnimatorState(string name, AnimationClip clip)
{
    public string Name => name;
    public int Hash { get; } = Animator.Hash(name);
    public int FullHash { get; } = Animator.Hash("Base." + name);
    public AnimationClip Clip => clip;
    public bool Loop { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>The state that follows when this one has ended; null when it stays.</summary>
    public AnimatorState? Next { get; set; }

    /// <summary>Functions that make the behaviours listed on the state; each animator calls them to get its own.</summary>
    public List<Func<StateBehaviour>> Behaviours { get; } = [];

    /// <summary>How long the state takes at its speed, in seconds.</summary>
    public float Length => clip.Length / (Speed == 0 ? 1 : MathF.Abs(Speed));
}
