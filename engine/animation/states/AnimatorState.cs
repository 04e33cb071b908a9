namespace Engine;

/// <summary>One state of a controller.</summary>
internal sealed class AnimatorState(string name, AnimationClip clip)
{
    public string Name => name;
    public int Hash { get; } = Animator.Hash(name);
    public int FullHash { get; } = Animator.Hash("Base." + name);
    public AnimationClip Clip => clip;
    public bool Loop { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>Follows at the end.</summary>
    public AnimatorState? Next { get; set; }

    /// <summary>Makes the code listed on the state, anew for each animator.</summary>
    public List<Func<StateBehaviour>> Behaviours { get; } = [];

    /// <summary>In seconds.</summary>
    public float Length => clip.Length / (Speed == 0 ? 1 : MathF.Abs(Speed));
}
