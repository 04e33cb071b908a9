namespace Engine;

/// <summary>The time and speed at which a <see cref="ClipPlayer"/> plays one of its clips.</summary>
public sealed class ClipState(string name)
{
    public string Name => name;

    /// <summary>The time reached in the clip, in seconds.</summary>
    public float Time { get; set; }
    public float Speed { get; set; } = 1;

    internal AnimationClip Clip { get; init; } = null!;
}

/// <summary>Plays single clips without a controller. Wakes before other components, so that these can set the time of its clip.</summary>
[RunOrder(-100)]
public sealed class ClipPlayer : ScriptComponent, IAnimated
{
    readonly List<ClipState> states = [];
    ClipState? playing;
    ClipBinding? binding;
    bool begun;

    public bool PlayAutomatically { get; set; } = true;
    public AnimationClip? Clip { get; set; }
    public List<AnimationClip> Clips { get; set; } = [];
    public bool IsPlaying => playing != null;

    public ClipState? this[string clip]
    {
        get
        {
            if (states.Find(state => state.Name == clip) is { } known) return known;
            var found = Clip && Clip!.Name == clip ? Clip : Clips.Find(other => other.Name == clip);
            if (!found) return null;
            var added = new ClipState(clip) { Clip = found! };
            states.Add(added);
            return added;
        }
    }

    /// <summary>Plays a clip from its beginning; without a name the default one.</summary>
    public void Play(string clip = "")
    {
        if (clip.Length == 0 && Clip) clip = Clip!.Name;
        if (this[clip] is not { } state)
        {
            EngineConsole.Warning($"The clip player of {Name} has no clip {clip}");
            return;
        }
        if (binding?.Clip != state.Clip) binding = new(state.Clip, Node);
        (playing, state.Time, begun) = (state, 0, false);
    }

    public void Stop() => playing = null;

    protected internal override void OnEnable()
    {
        AnimationUpdates.Add(this);
        if (PlayAutomatically && Clip) Play();
    }

    protected internal override void OnDisable()
    {
        AnimationUpdates.Remove(this);
        Stop();
    }

    void IAnimated.Advance()
    {
        if (playing is not { } state) return;
        var (clip, length) = (state.Clip, MathF.Max(state.Clip.Length, 1e-6f));
        // Events that code skipped by setting the time are not sent.
        var before = begun ? state.Time / length : MathF.BitDecrement(state.Time / length);
        state.Time += Time.Delta * state.Speed;
        var now = state.Time / length;
        ClipEvents.Add(clip, Node, null, before, now, clip.Loop);
        begun = true;
        binding!.Apply(ClipClock.Place(now, clip.Length, clip.Loop));
        if (!clip.Loop && now >= 1) Stop();
    }
}
