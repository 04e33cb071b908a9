namespace Engine;

/// <summary>A clip of a <see cref="ClipMixer"/>. It runs while it is connected and plays, and goes on past its end.</summary>
public sealed class ClipInput(AnimationClip clip)
{
    float reachedTime;

    public AnimationClip Clip => clip;

    /// <summary>In seconds.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;
    public float Weight { get; set; } = 1;
    public bool Connected { get; set; } = true;
    public bool IsPlaying { get; private set; } = true;

    public void Play() => IsPlaying = true;
    public void Pause() => IsPlaying = false;

    /// <summary>The events on the way come whatever the weight; those that code jumped over by setting the time do not.</summary>
    internal void Advance(float seconds, SceneNode node)
    {
        if (!IsPlaying || seconds * Speed == 0) return;
        // A loop that is wound back from its very end has had the events of its start.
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
    /// <summary>A member that some clip moves. What the weights leave open is filled with its first value.</summary>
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

    /// <summary>Comes with the game time of every frame, also while the mixer is stopped, and before the clips move.</summary>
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
