namespace Engine;

/// <summary>Plays the states of a controller in game time. Activating the node restarts the default state.</summary>
[OnePerNode]
public sealed class Animator : ScriptComponent, IAnimated
{
    /// <summary>State changes allowed in one frame, so that very short states that follow each other cannot hold it for ever.</summary>
    const int MostChanges = 8;

    readonly Dictionary<AnimationClip, ClipBinding> bindings = [];
    readonly Dictionary<(string Path, string Member), (AnimatedMember Member, Vector4 Value)> firstPose = [];
    readonly List<StateBehaviour> behaviours = [];
    readonly Dictionary<AnimatorState, StateBehaviour[]> behavioursOf = [];

    AnimatorController? controller;
    AnimatorState? state;

    /// <summary>The time in the state and the time up to which events were sent, in lengths of the clip; both go on past 1.</summary>
    float time, eventsUntil;
    bool poseHolds, staysOnEnable;

    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            if (ReferenceEquals(controller, value)) return;
            ForgetController();
            controller = value;
            if (!IsWoken) return;
            TakeFirstPose();
            if (IsActiveAndEnabled) Restart();
        }
    }

    public float Speed { get; set; } = 1;
    public int LayerCount => controller ? 1 : 0;

    /// <summary>True while a <see cref="ClipMixer"/> moves the node in place of the states.</summary>
    internal bool IsOverruled { get; set; }

    /// <summary>The behaviours of all states. They are made at first use, so that even a sleeping animator has them.</summary>
    internal override IReadOnlyList<object> Listeners
    {
        get
        {
            MakeBehaviours();
            return behaviours;
        }
    }

    /// <summary>Turns a state's name into a number, the same on every machine.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public void Play(string state, int layer = 0, float normalizedTime = 0)
    {
        if (!TryPlay(Hash(state), normalizedTime)) EngineConsole.Warning($"The animator of {Name} has no state {state}");
    }

    public void Play(int stateHash, int layer = 0, float normalizedTime = 0)
    {
        if (!TryPlay(stateHash, normalizedTime)) EngineConsole.Warning($"The animator of {Name} has no state with the number {stateHash}");
    }

    /// <summary>Moves the states on by hand; with 0 seconds, the pose of the current state shows at once.</summary>
    public void Update(float seconds)
    {
        Advance(seconds);
        ClipEvents.Send();
    }

    public StateInfo GetState(int layer = 0) => state == null ? default : new(state.Hash, state.FullHash, state.Length, time, state.Loop);

    public T? GetBehaviour<T>() where T : StateBehaviour => Listeners.OfType<T>().FirstOrDefault();

    protected internal override void OnWake() => TakeFirstPose();

    protected internal override void OnEnable()
    {
        AnimationUpdates.Add(this);
        if (!staysOnEnable || state == null) Restart();
        staysOnEnable = false;
    }

    protected internal override void OnDisable()
    {
        AnimationUpdates.Remove(this);
        staysOnEnable = Node.ActiveInHierarchy;
    }

    void IAnimated.Advance() => Advance(Time.Delta);

    void Advance(float seconds)
    {
        if (state == null || IsOverruled) return;
        seconds *= Speed;
        for (var changes = 0; changes < MostChanges; changes++)
        {
            var playing = state;
            var length = playing.Length;
            time += length > 0 ? seconds * MathF.Sign(playing.Speed) / length : seconds > 0 ? 1 : 0;
            CollectEvents(playing);
            if (playing.Next == null || time < 1)
            {
                Pose();
                Tell(playing, static (b, a, s) => b.OnUpdate(a, s, 0));
                return;
            }
            Tell(playing, static (b, a, s) => b.OnUpdate(a, s, 0));
            if (state != playing) break;
            seconds = (time - 1) * length;
            Enter(playing.Next, 0);
        }
        Pose();
    }

    void Restart()
    {
        if (controller && controller!.Default is { } first) Enter(first, 0);
        Pose();
    }

    bool TryPlay(int hash, float at)
    {
        if (!controller || controller!.Find(hash) is not { } found) return false;
        Enter(found, at);
        return true;
    }

    void Enter(AnimatorState next, float at)
    {
        var last = state;
        if (last != null) Tell(last, static (b, a, s) => b.OnExit(a, s, 0));
        if (last != null && last.Clip != next.Clip) RestoreWhatOnly(last.Clip, next.Clip);
        (state, time, eventsUntil, poseHolds) = (next, at, MathF.BitDecrement(at), false);
        Tell(next, static (b, a, s) => b.OnEnter(a, s, 0));
    }

    void MakeBehaviours()
    {
        if (behavioursOf.Count > 0 || !controller) return;
        foreach (var one in controller!.States)
        {
            behavioursOf[one] = [.. one.Behaviours.Select(make => make())];
            behaviours.AddRange(behavioursOf[one]);
        }
    }

    void Tell(AnimatorState about, Action<StateBehaviour, Animator, StateInfo> call)
    {
        MakeBehaviours();
        if (!behavioursOf.TryGetValue(about, out var own)) return;
        foreach (var behaviour in own)
            try
            {
                call(behaviour, this, GetState());
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception);
            }
    }

    void CollectEvents(AnimatorState playing)
    {
        if (playing.Clip.Events.Count > 0) ClipEvents.Add(playing.Clip, Node, GetState(), eventsUntil, time, playing.Loop);
        eventsUntil = time;
    }

    void Pose()
    {
        if (state == null || poseHolds) return;
        BindingOf(state.Clip).Apply(ClipClock.Place(time, state.Clip.Length, state.Loop));
        // When a clip that doesn't loop has ended, its pose is no longer written, so that other code can move the node.
        poseHolds = !state.Loop && time >= 1;
    }

    ClipBinding BindingOf(AnimationClip clip) => bindings.TryGetValue(clip, out var known) ? known : bindings[clip] = new(clip, Node);

    void TakeFirstPose()
    {
        if (!controller) return;
        foreach (var clip in controller!.Clips)
            for (var i = 0; i < clip.Curves.Count; i++)
                if (BindingOf(clip).Member(i) is { } member)
                    firstPose.TryAdd((clip.Curves[i].Path, clip.Curves[i].Member), (member, member.Value));
    }

    void RestoreWhatOnly(AnimationClip last, AnimationClip next)
    {
        foreach (var curve in last.Curves)
            if (!next.Curves.Exists(other => other.Path == curve.Path && other.Member == curve.Member)
                && firstPose.TryGetValue((curve.Path, curve.Member), out var first) && first.Member.IsAlive)
                first.Member.Value = first.Value;
    }

    void ForgetController()
    {
        bindings.Clear();
        firstPose.Clear();
        behaviours.Clear();
        behavioursOf.Clear();
        state = null;
    }
}
