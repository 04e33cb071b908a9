namespace Engine;

/// <summary>Collects the events that clips have reached, and sends them after all animators have moved.</summary>
internal static class ClipEvents
{
    readonly record struct Call(SceneNode Node, AnimationEvent Event, StateInfo? State);

    static readonly Queue<Call> Due = [];

    /// <summary>Collects the events between two times, which are given in lengths of the clip.</summary>
    public static void Add(AnimationClip clip, SceneNode node, StateInfo? state, float before, float now, bool loops)
    {
        if (clip.Events.Count == 0 || now <= before) return;
        var length = MathF.Max(clip.Length, 1e-6f);
        var (first, last) = loops ? (MathF.Max(0, MathF.Floor(before)), MathF.Max(0, MathF.Floor(now))) : (0, 0);
        for (var round = first; round <= last; round++)
            foreach (var call in clip.Events)
                if (round + call.Time / length is var at && at > before && at <= now)
                    Due.Enqueue(new(node, call, state));
    }

    public static void Send()
    {
        while (Due.TryDequeue(out var call))
        {
            if (!call.Node) continue;
            call.Event.State = call.State;
            call.Node.Send(call.Event.Function, call.Event);
        }
    }
}
