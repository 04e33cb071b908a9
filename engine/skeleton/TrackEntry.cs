namespace Engine;

/// <summary>One playing of a clip. It stays the same object from its call to its end.</summary>
public sealed class TrackEntry
{
    float time, nextDelay, nextAskedAt;

    // What happens up to here has been told.
    float toldUntil = -1;

    internal TrackEntry(SkeletonClip clip, ClipTargets targets, bool loop) => (Clip, Targets, Loop, ClipEnd) = (clip, targets, loop, clip.Duration);

    public SkeletonClip Clip { get; }
    public bool Loop { get; }

    /// <summary>How fast the clip plays. 0 freezes the pose.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>The part of the clip that is played, in seconds of the clip.</summary>
    public float ClipStart { get; set; }
    public float ClipEnd { get; set; }

    /// <summary>How long it has been playing, all rounds of a loop together. What lies before a time that is set here is never told.</summary>
    public float Time { get => time; set => (time, toldUntil) = (value, value); }

    /// <summary>The moment of the clip that shows.</summary>
    public float ClipTime => ClipStart + (Length <= 0 ? 0 : Loop ? time % Length : MathF.Min(time, Length));

    internal ClipTargets Targets { get; }
    internal TrackEntry? Next { get; private set; }

    /// <summary>The time of this entry at which the next one takes over: at its end or that of its round, but not before it was asked to.</summary>
    internal float NextBegins => nextDelay + (Loop && Length > 0 ? MathF.Max(1, MathF.Ceiling(nextAskedAt / Length)) * Length : MathF.Max(Length, nextAskedAt));

    float Length => MathF.Max(0, ClipEnd - ClipStart);
    bool IsEnded => !Loop && time >= Length;

    internal void LetFollow(TrackEntry next, float delay) => (Next, nextDelay, nextAskedAt) = (next, delay, time);

    /// <summary>Lists what happens on the way. In a loop that is told in the first round only: nobody wants to hear a crowd clap for ever.</summary>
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

/// <summary>Something to tell: an event of the clip, or null for its end.</summary>
internal readonly record struct TrackNote(TrackEntry Entry, ClipEvent? Event);
