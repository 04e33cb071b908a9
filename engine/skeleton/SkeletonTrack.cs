namespace Engine;

/// <summary>Plays clips on a skeleton, one after the other, with a short blend between them.</summary>
public sealed class SkeletonTrack(Skeleton skeleton)
{
    readonly PoseBlend blend = new(skeleton);
    readonly List<TrackNote> notes = [];

    /// <summary>Raised when a clip has run to its end; never for loops.</summary>
    public event Action<TrackEntry>? Completed;
    public event Action<TrackEntry, ClipEvent>? Happened;

    public TrackEntry? Current { get; private set; }

    /// <summary>True until the skeleton shows the pose of what is playing now.</summary>
    internal bool IsStale { get; private set; }

    /// <summary>Plays a clip once or for ever, in place of the current one and of all that wait.</summary>
    public TrackEntry Play(SkeletonClip clip, bool loop)
    {
        var entry = NewEntry(clip, loop);
        Begin(entry);
        return entry;
    }

    /// <summary>Lets a clip follow when the last waiting one ends; after a loop, at the end of its round.</summary>
    public TrackEntry Queue(SkeletonClip clip, bool loop, float delay = 0)
    {
        if (Current is not { } last) return Play(clip, loop);
        while (last.Next is { } next) last = next;
        var entry = NewEntry(clip, loop);
        last.LetFollow(entry, delay);
        return entry;
    }

    /// <summary>Stops playing; everything that the clip moved goes back to rest at once.</summary>
    public void Clear()
    {
        GiveBack();
        Current = null;
        EndBlend();
    }

    /// <summary>Ends a blend, so that the clip's own pose shows at once.</summary>
    public void EndBlend()
    {
        blend.End();
        IsStale = true;
    }

    public void Advance(float seconds)
    {
        if (Current is null) return;
        blend.Advance(seconds);
        while (true)
        {
            var entry = Current;
            entry.Advance(seconds, notes);
            if (entry.Next is not { } next || entry.TimeScale <= 0 || entry.Time < entry.NextBegins) break;
            seconds = (entry.Time - entry.NextBegins) / entry.TimeScale;
            Begin(next);
            blend.Advance(seconds);
        }
        Tell();
    }

    /// <summary>Puts bones and slots where the clip wants them now. Colours, and all that the clip doesn't name, stay.</summary>
    public void Pose()
    {
        if (Current is { } entry)
        {
            blend.Prepare();
            PoseBones(entry);
            blend.Apply();
            PoseSlots(entry);
        }
        IsStale = false;
        skeleton.UpdateWorldTransform();
    }

    TrackEntry NewEntry(SkeletonClip clip, bool loop) => new(clip, clip.TargetsIn(skeleton.Data), loop);

    void Begin(TrackEntry entry)
    {
        // There is nothing to blend from before the first clip, or when a clip is replaced before it was ever seen.
        if (Current is { } last && (!IsStale || blend.IsRunning)) blend.Begin(last.Targets, entry.Targets, !IsStale);
        GiveBack();
        (Current, IsStale) = (entry, true);
    }

    /// <summary>Puts all that the current clip has moved back to rest, since the next one only touches what it names.</summary>
    void GiveBack()
    {
        if (Current is null) return;
        foreach (var bone in Current.Targets.Bones)
            if (bone >= 0)
                skeleton.Bones[bone].SetToSetupPose();
        foreach (var slot in Current.Targets.Slots)
            if (slot >= 0)
                skeleton.ShowSetup(skeleton.Slots[slot]);
    }

    void PoseBones(TrackEntry entry)
    {
        var (curves, targets, time) = (entry.Clip.Bones, entry.Targets.Bones, entry.ClipTime);
        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i] < 0) continue;
            var bone = skeleton.Bones[targets[i]];
            bone.Pose = curves[i].At(time, bone.Data.Pose);
        }
    }

    /// <summary>Lets slots show what the clip names. A skin without it, as one with a single mouth, shows its usual picture.</summary>
    void PoseSlots(TrackEntry entry)
    {
        var (keys, targets, time) = (entry.Clip.Slots, entry.Targets.Slots, entry.ClipTime);
        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i] < 0) continue;
            var slot = skeleton.Slots[targets[i]];
            var name = keys[i].At(time);
            slot.Attachment = name is null ? null : skeleton.FindAttachment(slot, name) ?? skeleton.FindAttachment(slot, slot.Name);
        }
    }

    /// <summary>Tells of events and ends. Comes last, since a listener may play another clip.</summary>
    void Tell()
    {
        try
        {
            for (var i = 0; i < notes.Count; i++)
                if (notes[i].Event is { } moment) Happened?.Invoke(notes[i].Entry, moment);
                else Completed?.Invoke(notes[i].Entry);
        }
        finally
        {
            notes.Clear();
        }
    }
}
