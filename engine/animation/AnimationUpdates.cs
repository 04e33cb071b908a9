namespace Engine;

/// <summary>Something that moves on once a frame, called by <see cref="AnimationUpdates"/>.</summary>
internal interface IAnimated
{
    void Advance();
}

/// <summary>Moves tweens and animators once a frame, after updates and routines, and then sends the events of their clips.</summary>
internal static class AnimationUpdates
{
    static readonly List<IAnimated?> Moving = [];

    public static void Add(IAnimated moved) => Moving.Add(moved);

    public static void Remove(IAnimated moved)
    {
        var at = Moving.IndexOf(moved);
        if (at >= 0) Moving[at] = null;
    }

    public static void Clear() => Moving.Clear();

    public static void Run()
    {
        // Those that join during the run begin with the next frame.
        var count = Moving.Count;
        for (var i = 0; i < count && i < Moving.Count; i++)
            if (Moving[i] is { } moved)
                Guard.Call(moved, static m => m.Advance());
        Moving.RemoveAll(static moved => moved == null);
        ClipEvents.Send();
    }
}
