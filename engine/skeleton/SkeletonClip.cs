namespace Engine;

/// <summary>An animation of a figure, such as a gesture. It names bones and slots, so every skeleton that has them can play it.</summary>
public sealed class SkeletonClip
{
    // The numbers of the clip's bones and slots, for each body that plays it.
    readonly Dictionary<SkeletonData, ClipTargets> targets = [];

    internal SkeletonClip(string name, float duration, BoneCurves[] bones, AttachmentKeys[] slots, ClipEvent[] events) =>
        (Name, Duration, Bones, Slots, Events) = (name, duration, bones, slots, events);

    public string Name { get; }

    /// <summary>The length of the clip in seconds.</summary>
    public float Duration { get; }

    internal BoneCurves[] Bones { get; }
    internal AttachmentKeys[] Slots { get; }

    /// <summary>The events of the clip, sorted by time.</summary>
    internal ClipEvent[] Events { get; }

    internal ClipTargets TargetsIn(SkeletonData data)
    {
        if (targets.TryGetValue(data, out var known)) return known;
        return targets[data] = new(Array.ConvertAll(Bones, bone => data.FindBone(bone.Bone)), Array.ConvertAll(Slots, slot => data.FindSlot(slot.Slot)));
    }
}

/// <summary>An event at a certain time of a clip, such as a sound.</summary>
public sealed record ClipEvent(float Time, string Name, string Text, float Value);

/// <summary>The numbers of a clip's bones and slots in one body; -1 for those that the body lacks.</summary>
internal sealed record ClipTargets(int[] Bones, int[] Slots);

/// <summary>How a bone moves away from its rest during a clip; null where it doesn't.</summary>
internal sealed record BoneCurves(string Bone, ClipKey[]? Rotate, ClipKey[]? Translate, ClipKey[]? Scale)
{
    public BonePose At(float time, in BonePose rest) => new(
        Translate is null ? rest.Position : rest.Position + ClipKey.At(Translate, time),
        Rotate is null ? rest.Rotation : rest.Rotation + ClipKey.At(Rotate, time).X,
        Scale is null ? rest.Scale : rest.Scale * ClipKey.At(Scale, time));
}

/// <summary>What a slot shows during a clip; null for nothing.</summary>
internal sealed record AttachmentKeys(string Slot, (float Time, string? Attachment)[] Keys)
{
    public string? At(float time)
    {
        var last = Keys.Length - 1;
        while (last > 0 && Keys[last].Time > time) last--;
        return Keys[last].Attachment;
    }
}

/// <summary>How a value changes on the way from one key to the next.</summary>
internal enum KeyCurve : byte { Linear, Smooth, In, Out, Step }

internal readonly record struct ClipKey(float Time, Vector2 Value, KeyCurve Curve)
{
    /// <summary>The value at a time. Before the first key the first value holds, after the last key the last one.</summary>
    public static Vector2 At(ClipKey[] keys, float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        ref readonly var from = ref keys[next - 1];
        if (next == keys.Length) return from.Value;
        ref readonly var to = ref keys[next];
        return Vector2.Lerp(from.Value, to.Value, Along(from.Curve, (time - from.Time) / (to.Time - from.Time)));
    }

    static float Along(KeyCurve curve, float t) => curve switch
    {
        KeyCurve.Smooth => t * t * (3 - 2 * t),
        KeyCurve.In => t * t,
        KeyCurve.Out => 1 - (1 - t) * (1 - t),
        KeyCurve.Step => 0,
        _ => t
    };
}
