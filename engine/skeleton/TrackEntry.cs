namespace Engine;

/// <summary>One run of a clip on a <see cref="SkeletonTrack"/>, from the call that started it to its end.</summary>
public sealed class TrackEntry
{
    float time, nextDelay, nextAskedAt;

    // The time up to which events have been raised.
    float toldUntil = -1;

    internal TrackEntry(SkeletonClip clip, ClipTargets targets, bool loop) => (Clip, Targets, Loop, ClipEnd) = (clip, targets, loop, clip.Duration);

    public SkeletonClip Clip { get; }
    public bool Loop { get; }

    /// <summary>How fast the clip plays; 0 holds its pose.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Where the played part of the clip begins, in seconds of the clip; it ends at <see cref="ClipEnd"/>.</summary>
    public float ClipStart { get; set; }
    public float ClipEnd { get; set; }

    /// <summary>How long the clip has been playing, with all rounds of a loop. Setting it skips the events before that time.</summary>
    public float Time { get => time; set => (time, toldUntil) = (value, value); }

    /// <summary>The time of the clip that shows now, in seconds.</summary>
    public float ClipTime => ClipStart + (Length <= 0 ? 0 : Loop ? time % Length : MathF.Min(time, Length));

    internal ClipTargets Targets { get; }
    internal TrackEntry? Next { get; private set; }

    /// <summary>The time at which the next clip takes over: when this one or its round ends, but not before it was asked for.</summary>
    internal float NextBegins => nextDelay + (Loop && Length > 0 ? MathF.Max(1, MathF.Ceiling(nextAskedAt / Length)) * Length : MathF.Max(Length, nextAskedAt));

    float Length => MathF.Max(0, ClipEnd - ClipStart);
    bool IsEnded => !Loop && time >= Length;

    internal void LetFollow(TrackEntry next, float delay) => (Next, nextDelay, nextAskedAt) = (next, delay, time);

    /// <summary>Moves on and lists the events on the way. A loop has them in its first round only, or crowds would clap for ever.</summary>
    internal void Advance(float seconds, List<TrackNote> notes)
    {
        var wasEnded = IsEnded && toldUntil >= 0;
        time += seconds * TimeScale;
        foreach (var moment in Clip.Events)
        {
            var at = moment.Time - ClipStart;
            if (at > toldUntil && at <= time && at >= 0 && at <= Length) notes.Add(new(this, moment));
        }
        toldUntil = time;
        if (IsEnded && !wasEnded) notes.Add(new(this, null));
    }
}

/// <summary>Something to tell listeners: an event of the clip, or its end when the event is null.</summary>
internal readonly record struct TrackNote(TrackEntry Entry, ClipEvent? Event);
