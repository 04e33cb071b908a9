namespace Engine;

/// <summary>One clip of a <see cref="ClipMixer"/>. Its time runs while it is connected and playing, also past the clip's end.</summary>
public sealed class ClipInput(AnimationClip clip)
{
    float reachedTime;

    public AnimationClip Clip => clip;

    /// <summary>The time reached in the clip, in seconds.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;
    public float Weight { get; set; } = 1;
    public bool Connected { get; set; } = true;
    public bool IsPlaying { get; private set; } = true;

    public void Play() => IsPlaying = true;
    public void Pause() => IsPlaying = false;

    /// <summary>Moves the clip on and sends its events, whatever its weight, but not those that code skips by setting the time.</summary>
    internal void Advance(float seconds, SceneNode node)
    {
        if (!IsPlaying || seconds * Speed == 0) return;
        // When code sets a loop back from its very end to 0, the events at 0 have been sent already.
        var isAtStart = Time == 0 && !(clip.Loop && reachedTime == clip.Length);
        var length = MathF.Max(clip.Length, 1e-6f);
        var before = isAtStart ? MathF.BitDecrement(0) : Time / length;
        reachedTime = Time += seconds * Speed;
        ClipEvents.Add(clip, node, state: null, before, Time / length, clip.Loop);
    }
}

/// <summary>Puts the weighted mix of several clips onto an animator's node, in place of the animator's states.</summary>
public sealed class ClipMixer : IDisposable, IAnimated
{
    /// <summary>A member that some clip moves. Where the weights add up to less than 1, its first value fills the rest.</summary>
    sealed class Slot(AnimatedMember member, int count)
    {
        readonly Vector4 first = member.Value;
        Vector4 sum;
        float weight;
        bool moved;

        public void Add(Vector4 value, float share) => (sum, weight) = (sum + value * share, weight + share);

        public void Write()
        {
            if ((weight > 0 || moved) && member.IsAlive) member.Set(sum + first * MathF.Max(0, 1 - weight), count);
            (sum, weight, moved) = (default, 0, weight > 0);
        }
    }

    readonly Animator animator;
    readonly List<(ClipInput Input, Slot?[] Slots)> inputs = [];
    readonly Dictionary<(string Path, string Member), Slot> slots = [];
    bool playing;

    public ClipMixer(Animator animator)
    {
        this.animator = animator;
        animator.IsOverruled = true;
        AnimationUpdates.Add(this);
    }

    /// <summary>Raised in every frame before the clips move, also while the mixer is stopped, with the game time that has passed.</summary>
    public event Action<float>? Frame;

    public ClipInput Add(AnimationClip clip)
    {
        var binding = new ClipBinding(clip, animator.Node);
        var moved = new Slot?[clip.Curves.Count];
        for (var i = 0; i < moved.Length; i++)
        {
            var curve = clip.Curves[i];
            if (binding.Member(i) is not { } member) continue;
            if (!slots.TryGetValue((curve.Path, curve.Member), out moved[i]))
                slots[(curve.Path, curve.Member)] = moved[i] = new(member, curve.Lines.Length);
        }
        var input = new ClipInput(clip);
        inputs.Add((input, moved));
        return input;
    }

    public void Play() => playing = true;
    public void Stop() => playing = false;

    public void Dispose()
    {
        AnimationUpdates.Remove(this);
        animator.IsOverruled = false;
    }

    void IAnimated.Advance()
    {
        if (!animator) return;
        Frame?.Invoke(Time.Delta);
        if (!playing) return;
        foreach (var (input, moved) in inputs)
        {
            if (!input.Connected) continue;
            input.Advance(Time.Delta, animator.Node);
            if (input.Weight <= 0) continue;
            var clip = input.Clip;
            var time = clip.Length > 0 ? ClipClock.Place(input.Time / clip.Length, clip.Length, clip.Loop) : 0;
            for (var i = 0; i < moved.Length; i++) moved[i]?.Add(clip.Curves[i].At(time), input.Weight);
        }
        foreach (var slot in slots.Values) slot.Write();
    }
}
