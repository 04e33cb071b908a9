namespace Quorin;

/// <summary>
/// Plays clips on its node's animator instead of the animator's own states: at once, queued, cross-faded or in layers, blended by weight. A
/// call with an invalid argument logs an error and returns false.
/// </summary>
public partial class AnimatorAnimation : ScriptComponent
{
    public enum PlayState { Stopped, Playing, Paused, Delaying }

    /// <summary>Sent when a clip has ended or looped. The filter is the player's <see cref="MessageReceiver"/>.</summary>
    public class PlayCompleted : MessageBase
    {
        public IClipInfo ClipInfo = null!;
    }

    /// <summary>Whether the weights of the playing clips are scaled to a sum of 1. Clips fade in and out only with this on.</summary>
    public bool UseNormalizedWeight = true;

    /// <summary>Whether <see cref="PlayCompleted"/> is sent only when there is a receiver.</summary>
    public bool FilteredOnlyDispatching = true;
    public bool DispatchCompletedWhenLoop;

    [RunTimeOnly] public object? MessageReceiver;
    [RunTimeOnly] public Action<IClipInfo>? OnPlayCompleted;

    readonly List<ClipInfo> clipInfoes = [], clipInfoPool = [];
    ClipMixer mixer = null!;

    public PlayState State { get; private set; }

    /// <summary>A factor for the speed of every clip that starts or resumes from now on.</summary>
    public float PlaySpeed { get; set; } = 1;

    /// <summary>The clips that are playing, paused or waiting to start, oldest first.</summary>
    public IReadOnlyList<IClipInfo> ClipInfoes => clipInfoes;

    public bool IsStopped => State == PlayState.Stopped;
    public bool IsPlaying => State == PlayState.Playing;
    public bool IsPaused => State == PlayState.Paused;
    public bool IsDelaying => State == PlayState.Delaying;

    public static bool SetReceiver(Animator animator, object? receiver) => SetReceiver(animator.Node, receiver);

    public static bool SetReceiver(SceneNode node, object? receiver)
    {
        if (node.GetComponent<AnimatorAnimation>() is not { } player) return false;
        player.MessageReceiver = receiver;
        return true;
    }

    /// <summary>Plays the clip together with those that are playing already.</summary>
    public bool Play(AnimationClip clip, bool loop = false, float speed = 1, float weight = 1) => PlayNow(new(clip, loop, speed, weight));

    public bool PlaySingle(AnimationClip clip, bool loop = false, float speed = 1, float weight = 1)
    {
        if (!CheckSpeedArg(speed)) return false;
        Stop();
        return Play(clip, loop, speed, weight);
    }

    public bool PlayAdditive(AnimationClip clip, float fadeInRange, float fadeOutRange, float speed = 1, float weight = 1) =>
        PlayNow(new(clip, Loop: false, speed, weight, fadeInRange, fadeOutRange));

    public bool PlayAdditiveLoop(AnimationClip clip, float fadeInRange, float speed = 1, float weight = 1) =>
        PlayNow(new(clip, Loop: true, speed, weight, fadeInRange));

    public bool Queue(AnimationClip clip, float delay, bool loop = false, float speed = 1, float weight = 1) =>
        PlayLater(new(clip, loop, speed, weight), delay);

    public bool QueueAdditive(AnimationClip clip, float delay, float fadeInRange, float fadeOutRange, float speed = 1, float weight = 1) =>
        PlayLater(new(clip, Loop: false, speed, weight, fadeInRange, fadeOutRange), delay);

    public bool QueueAdditiveLoop(AnimationClip clip, float delay, float fadeInRange, float speed = 1, float weight = 1) =>
        PlayLater(new(clip, Loop: true, speed, weight, fadeInRange), delay);

    /// <summary>Plays the clip when all others have ended. Refuses while one of them loops.</summary>
    public bool QueueAtTail(AnimationClip clip, bool loop = false, float speed = 1, float weight = 1) =>
        PlayAtTail(new(clip, loop, speed, weight), crossFadeRange: 0);

    /// <summary>Fades to the clip during the last seconds of the others. Refuses while one of them loops.</summary>
    public bool QueueCrossFaded(AnimationClip clip, float crossFadeRange, float speed = 1) =>
        PlayAtTail(new(clip, Loop: false, speed, Weight: 1), crossFadeRange);

    public void Stop()
    {
        while (clipInfoes.Count > 0) clipInfoes[0].Despawn();
        Enter(PlayState.Stopped);
    }

    public bool Pause()
    {
        if (IsStopped || IsPaused) return false;
        foreach (var info in clipInfoes) info.Hold();
        Enter(PlayState.Paused);
        return true;
    }

    public bool Resume()
    {
        if (IsStopped || IsPlaying) return false;
        foreach (var info in clipInfoes) info.Release();
        DecideState();
        return true;
    }

    public IClipInfo? FindClipInfo(AnimationClip clip) => clipInfoes.Find(info => info.Clip == clip);

    public bool IsWillLooping() => clipInfoes.Exists(info => info.IsLoop);

    /// <summary>Seconds until the last clip ends its current round; <see cref="float.MinValue"/> when there are no clips.</summary>
    public float CalculateRemainingTime() => clipInfoes.Count == 0 ? float.MinValue : clipInfoes.Max(info => info.RemainingTime);

    public void StopLooping()
    {
        foreach (var info in clipInfoes) info.IsLoop = false;
    }

    protected override void OnWake()
    {
        mixer = new(GetComponent<Animator>() ?? throw new InvalidOperationException($"{Name} has no animator to play clips on."));
        mixer.Frame += Step;
    }

    protected override void OnDisable() => Pause();

    protected override void OnDestroy()
    {
        // There is no mixer when OnWake has thrown.
        if (mixer == null) return;
        OnDespawn();
        clipInfoPool.Clear();
        mixer.Dispose();
    }

    /// <summary>Called when the node returns to its template pool.</summary>
    protected void OnDespawn()
    {
        Stop();
        MessageReceiver = null;
    }

    readonly record struct Order(AnimationClip Clip, bool Loop, float Speed, float Weight, float FadeIn = 0, float FadeOut = 0);

    bool PlayNow(Order order)
    {
        if (!CheckSpeedArg(order.Speed) || !CheckFadeInOutRangeArg(order)) return false;
        Spawn(order).Start();
        Enter(PlayState.Playing);
        return true;
    }

    bool PlayLater(Order order, float delay)
    {
        if (!CheckSpeedArg(order.Speed) || !CheckDelayArg(delay) || !CheckFadeInOutRangeArg(order)) return false;
        Spawn(order).Wait(delay / PlaySpeed, crossFade: 0);
        if (IsStopped) Enter(PlayState.Delaying);
        return true;
    }

    bool PlayAtTail(Order order, float crossFadeRange)
    {
        if (!CheckSpeedArg(order.Speed) || !CheckIsWillNotLooping()) return false;
        if (IsStopped) return PlayNow(order);
        var remaining = CalculateRemainingTime();
        var range = MathF.Min(remaining, crossFadeRange);
        Spawn(order).Wait(remaining - range, range);
        return true;
    }

    ClipInfo Spawn(Order order)
    {
        var info = clipInfoPool.Find(pooled => pooled.Clip == order.Clip) ?? new(this, mixer.Add(order.Clip));
        clipInfoPool.Remove(info);
        clipInfoes.Add(info);
        info.Setup(order);
        return info;
    }

    static bool CheckSpeedArg(float speed) => speed > 0 || Refuse($"AnimatorAnimation.CheckSpeedArg(): speed should be > 0: {speed}");

    static bool CheckDelayArg(float delay) => delay >= 0 || Refuse($"AnimatorAnimation.CheckDelayArg(): delay should be >= 0: {delay}");

    static bool CheckRangeArg(float range) => range >= 0 || Refuse($"AnimatorAnimation.CheckRangeArg(): FadeRange should be >= 0: {range}");

    static bool CheckFadeInOutRangeArg(Order order) => order.Clip.Length >= order.FadeIn + order.FadeOut
        || Refuse("AnimatorAnimation.CheckFadeInOutRangeArg(): Animation Length < FadeInRange + FadeOutRange: "
            + $"{order.Clip.Length} < {order.FadeIn} + {order.FadeOut}");

    bool CheckIsWillNotLooping() => !IsWillLooping()
        || Refuse("AnimatorAnimation.CheckIsWillNotLooping(): Current animation is looping. Can't found tail point.");

    static bool Refuse(string reason)
    {
        EngineConsole.Error(reason);
        return false;
    }
}
