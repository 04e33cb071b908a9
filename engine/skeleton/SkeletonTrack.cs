namespace Engine;

/// <summary>Plays clips on a skeleton, one after the other, with a short blend between them.</summary>
public sealed class SkeletonTrack(Skeleton skeleton)
{
    readonly PoseBlend blend = new(skeleton);
    readonly List<TrackNote> notes = [];

    /// <summary>A clip ran to its end. Loops have none.</summary>
    public event Action<TrackEntry>? Completed;
    public event Action<TrackEntry, ClipEvent>? Happened;

    public TrackEntry? Current { get; private set; }

    /// <summary>The skeleton does not show yet what is playing.</summary>
    internal bool IsStale { get; private set; }

    /// <summary>Plays a clip in place of what plays and of what waits. Only this flag decides whether it is repeated.</summary>
    public TrackEntry Play(SkeletonClip clip, bool loop)
    {
        var entry = NewEntry(clip, loop);
        Begin(entry);
        return entry;
    }

    /// <summary>Lets a clip begin where the last one in the row ends, a loop at the end of its round.</summary>
    public TrackEntry Queue(SkeletonClip clip, bool loop, float delay = 0)
    {
        if (Current is not { } last) return Play(clip, loop);
        while (last.Next is { } next) last = next;
        var entry = NewEntry(clip, loop);
        last.LetFollow(entry, delay);
        return entry;
    }

    /// <summary>What the clip moved goes back to rest at once.</summary>
    public void Clear()
    {
        GiveBack();
        Current = null;
        EndBlend();
    }

    /// <summary>The clip's own pose shows at once.</summary>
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

    /// <summary>Puts bones and slots where the clip wants them now. Colours and all that it does not name stay.</summary>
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
        // A figure before its first clip has been seen in no pose, nor has a clip that is replaced at once.
        if (Current is { } last && (!IsStale || blend.IsRunning)) blend.Begin(last.Targets, entry.Targets, !IsStale);
        GiveBack();
        (Current, IsStale) = (entry, true);
    }

    /// <summary>Another clip touches only what it names.</summary>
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

    /// <summary>A picture that the worn skin lacks falls back to the slot's own: a mouth drawn once still works.</summary>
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

    /// <summary>Last, because whoever hears of it may play something else.</summary>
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
