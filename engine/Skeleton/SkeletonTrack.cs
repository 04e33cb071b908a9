namespace Engine;

/// <summary>Plays clips on a skeleton, one after the other, with a short blend between them.</summary>
public sealed class SkeletonTrack(Skeleton skeleton)
{
    /// <summary>In seconds of the game.</summary>
    public const float BlendTime = 0.12f;

    readonly List<TrackNote> notes = [];

    // Bones on their way from the pose that an earlier clip left them in.
    readonly BonePose[] left = new BonePose[skeleton.Bones.Length];
    readonly bool[] isBlending = new bool[skeleton.Bones.Length];
    float blended = BlendTime;

    /// <summary>A clip ran to its end. Loops have none.</summary>
    public event Action<TrackEntry>? Completed;
    public event Action<TrackEntry, ClipEvent>? Happened;

    public TrackEntry? Current { get; private set; }

    /// <summary>The skeleton does not show yet what is playing.</summary>
    internal bool IsStale { get; private set; }

    /// <summary>In place of what plays and of what waits. Only this flag decides whether it is repeated.</summary>
    public TrackEntry Play(SkeletonClip clip, bool loop)
    {
        var entry = NewEntry(clip, loop);
        Begin(entry);
        return entry;
    }

    /// <summary>Begins where the last one in the row ends, a loop at the end of its round.</summary>
    public TrackEntry Queue(SkeletonClip clip, bool loop, float delay = 0)
    {
        if (Current is not { } last) return Play(clip, loop);
        while (last.Next is { } next) last = next;
        var entry = NewEntry(clip, loop);
        last.Follow(entry, delay);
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
        for (var i = 0; i < isBlending.Length; i++)
            if (isBlending[i])
                skeleton.Bones[i].SetToSetupPose();
        Array.Clear(isBlending);
        (blended, IsStale) = (BlendTime, true);
    }

    public void Advance(float seconds)
    {
        if (Current is null) return;
        blended += seconds;
        while (true)
        {
            var entry = Current;
            entry.Advance(seconds, notes);
            if (entry.Next is not { } next || entry.Time < entry.NextBegins || entry.TimeScale <= 0) break;
            seconds = (entry.Time - entry.NextBegins) / entry.TimeScale;
            Begin(next);
            blended += seconds;
        }
        Tell();
    }

    /// <summary>Puts bones and slots where the clip wants them now. Colours and all that it does not name stay.</summary>
    public void Pose()
    {
        if (Current is { } entry)
        {
            var isMixed = blended < BlendTime;
            if (!isMixed && Array.IndexOf(isBlending, true) >= 0) EndBlend();
            PoseBones(entry, isMixed);
            PoseSlots(entry);
        }
        IsStale = false;
        skeleton.UpdateWorldTransform();
    }

    TrackEntry NewEntry(SkeletonClip clip, bool loop) => new(clip, clip.TargetsIn(skeleton.Data), loop);

    void Begin(TrackEntry entry)
    {
        // Nobody has seen the pose of a clip that was replaced at once, nor that of a figure before its first clip.
        var isSeen = Current is not null && (!IsStale || blended < BlendTime);
        if (isSeen)
        {
            if (!IsStale)
                for (var i = 0; i < isBlending.Length; i++)
                    if (isBlending[i])
                        left[i] = skeleton.Bones[i].Pose;
            Leave(Current!.Targets);
            Leave(entry.Targets);
            blended = 0;
        }
        GiveBack();
        (Current, IsStale) = (entry, true);
    }

    void Leave(ClipTargets targets)
    {
        foreach (var bone in targets.Bones)
            if (bone >= 0 && !isBlending[bone])
                (left[bone], isBlending[bone]) = (skeleton.Bones[bone].Pose, true);
    }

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

    void PoseBones(TrackEntry entry, bool isMixed)
    {
        if (isMixed)
            for (var i = 0; i < isBlending.Length; i++)
                if (isBlending[i])
                    skeleton.Bones[i].SetToSetupPose();

        var time = entry.ClipTime;
        for (var i = 0; i < entry.Targets.Bones.Length; i++)
            if (entry.Targets.Bones[i] is >= 0 and var number)
            {
                var bone = skeleton.Bones[number];
                bone.Pose = entry.Clip.Bones[i].At(time, bone.Data.Pose);
            }

        if (!isMixed) return;
        var part = blended / BlendTime;
        for (var i = 0; i < isBlending.Length; i++)
            if (isBlending[i])
                skeleton.Bones[i].Pose = BonePose.Lerp(left[i], skeleton.Bones[i].Pose, part);
    }

    /// <summary>Names a worn skin lacks fall back to the slot's own picture: a mouth drawn once still works.</summary>
    void PoseSlots(TrackEntry entry)
    {
        var time = entry.ClipTime;
        for (var i = 0; i < entry.Targets.Slots.Length; i++)
            if (entry.Targets.Slots[i] is >= 0 and var number)
            {
                var slot = skeleton.Slots[number];
                var name = entry.Clip.Slots[i].At(time);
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
