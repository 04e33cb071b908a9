/*
 * Sorts components into passes by the callbacks their kind reports, and lets the frame loop run
 * those passes one by one. Add enters a component in each matching pass, and Leave only tells
 * those passes that somebody went, without saying who. The loop calls LetGo once a frame, after
 * late updates and destruction.
 */
namespace Engine;

/// <summary>One list for each callback kind, with only those components whose class overrides it.</summary>
internal static class FramePasses
{
    /// <summary>
    /// The properties and reports below pick passes by position, so a new row belongs at the end or
    /// their indexes must move too.
    /// </summary>
    static readonly (Callbacks Kind, FramePass Pass)[] all =
    [
        (Callbacks.Start, new(static c => c.Start())),
        (Callbacks.FixedUpdate, new(static c => c.OnFixedUpdate())),
        (Callbacks.Update, new(static c => c.OnUpdate())),
        (Callbacks.LateUpdate, new(static c => c.OnLateUpdate())),
        (Callbacks.Pause, new(static c => c.OnPause(paused))),
        (Callbacks.Focus, new(static c => c.OnFocus(focused))),
        (Callbacks.Overlay, new(static c => c.OnOverlay())),
    ];
    /// <summary>
    /// Static fields are set in textual order, so this must stay below the table it reads.
    /// </summary>
    static readonly FramePass starts = all[0].Pass;
    static bool paused, focused;
    static int lastStamp;

    public static FramePass FixedUpdate => all[1].Pass;
    public static FramePass Update => all[2].Pass;
    public static FramePass LateUpdate => all[3].Pass;
    public static FramePass Overlay => all[6].Pass;

    public static int NextStamp() => ++lastStamp;

    public static void Add(ScriptComponent component)
    {
        var kind = component.Kind;
        if (kind.Callbacks == Callbacks.None) return;
        // A component that has already started skips the start pass when it is added again, but
        // joins its others.
        foreach (var (callback, pass) in all)
            if (kind.Has(callback) && (callback != Callbacks.Start || !component.IsStarted))
                pass.Add(component);
    }

    public static void Leave(ScriptComponent component)
    {
        var kind = component.Kind;
        if (kind.Callbacks == Callbacks.None) return;
        foreach (var (callback, pass) in all)
            if (kind.Has(callback))
                pass.Leave();
    }

    /// <summary>Until nobody is left: a start may switch on others, and no update may come before theirs.</summary>
    public static void RunStarts()
    {
        while (starts.HasMembers) starts.RunOnce();
    }

    public static void ReportPause(bool value)
    {
        // Stored before the run, because the pass hands over only the component and its delegate
        // reads this field.
        paused = value;
        all[4].Pass.Run();
    }

    public static void ReportFocus(bool value)
    {
        focused = value;
        all[5].Pass.Run();
    }

    public static void LetGo()
    {
        foreach (var (_, pass) in all) pass.LetGo();
    }

    public static void Clear()
    {
        foreach (var (_, pass) in all) pass.Clear();
    }
}
