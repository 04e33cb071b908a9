namespace Engine;

/// <summary>One playing of a clip. It stays the same object from its call to its end.</summary>
public sealed class TrackEntry
{
    float time;

    // Events up to here have been told.
    float toldUntil = -1;

    internal TrackEntry(SkeletonClip clip, ClipTargets targets, bool loop) => (Clip, Targets, Loop, ClipEnd) = (clip, targets, loop, clip.Duration);

    public SkeletonClip Clip { get; }
    public bool Loop { get; }

    /// <summary>0 freezes the pose.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>The part of the clip that is played, in seconds of the clip.</summary>
    public float ClipStart { get; set; }
    public float ClipEnd { get; set; }

    /// <summary>How long it has been playing, all rounds of a loop together. What lies before a time that is set here counts as told.</summary>
    public float Time { get => time; set => (time, toldUntil) = (value, value); }

    /// <summary>The moment of the clip that shows.</summary>
    public float ClipTime => ClipStart + (Length <= 0 ? 0 : Loop ? time % Length : MathF.Min(time, Length));

    internal ClipTargets Targets { get; }
    internal float Length => MathF.Max(0, ClipEnd - ClipStart);
    internal bool IsEnded => !Loop && time >= Length;

    // What follows begins so long after the end of this one, or of its round, and never before it was asked for.
    internal TrackEntry? Next { get; private set; }
    float nextDelay, nextAskedAt;

    internal void Follow(TrackEntry next, float delay) => (Next, nextDelay, nextAskedAt) = (next, delay, time);

    internal float NextBegins
    {
        get
        {
            var end = !Loop || Length <= 0 ? MathF.Max(Length, nextAskedAt) : MathF.Max(1, MathF.Ceiling(nextAskedAt / Length)) * Length;
            return end + nextDelay;
        }
    }

    /// <summary>Lists what happens on the way; in a loop each event happens in the first round only, or a clapping crowd would never end.</summary>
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
