/*
 * Sorts components into passes by the callbacks their class has, and runs or tidies those passes
 * for the frame loop. Add only queues a component and Leave only flags a pass; the lists change
 * when the pass next runs or lets go. An entry counts while its stamp equals its component's, so
 * the stamp must have changed by then for the entry to go.
 */
namespace Engine;

/// <summary>Holds a list for each kind of callback, with only those components whose class overrides it.</summary>
internal static class FramePasses
{
    /// <summary>
    /// The static lambdas below can't capture a value, so they read it here; it must be set before
    /// the pass runs.
    /// </summary>
    static bool paused, focused;
    static int lastStamp;

    static readonly FramePass starts = new(Callbacks.Start, static c => c.Start());
    static readonly FramePass pause = new(Callbacks.Pause, static c => c.OnPause(paused));
    static readonly FramePass focus = new(Callbacks.Focus, static c => c.OnFocus(focused));

    public static FramePass FixedUpdate { get; } = new(Callbacks.FixedUpdate, static c => c.OnFixedUpdate());
    public static FramePass Update { get; } = new(Callbacks.Update, static c => c.OnUpdate());
    public static FramePass LateUpdate { get; } = new(Callbacks.LateUpdate, static c => c.OnLateUpdate());
    public static FramePass Overlay { get; } = new(Callbacks.Overlay, static c => c.OnOverlay());

    /// <summary>
    /// Stays below the passes, since static initializers run in textual order and would otherwise
    /// put nulls in here.
    /// </summary>
    static readonly FramePass[] all = [starts, pause, focus, FixedUpdate, Update, LateUpdate, Overlay];

    public static int NextStamp() => ++lastStamp;

    public static void Add(ScriptComponent component)
    {
        if (component.Kind.Callbacks == Callbacks.None) return;
        // A component that has already started skips the start pass, so adding it again doesn't
        // repeat Start.
        foreach (var pass in all)
            if (component.Kind.Has(pass.Callback) && (pass != starts || !component.IsStarted))
                pass.Add(component);
    }

    public static void Leave(ScriptComponent component)
    {
        if (component.Kind.Callbacks == Callbacks.None) return;
        foreach (var pass in all)
            if (component.Kind.Has(pass.Callback))
                pass.Leave();
    }

    /// <summary>Calls OnStart until no component waits for it; one may switch on others, which must start before any update.</summary>
    public static void RunStarts()
    {
        while (starts.HasMembers) starts.RunOnce();
    }

    public static void ReportPause(bool value)
    {
        paused = value;
        pause.Run();
    }

    public static void ReportFocus(bool value)
    {
        focused = value;
        focus.Run();
    }

    public static void LetGo()
    {
        foreach (var pass in all) pass.LetGo();
    }

    public static void Clear()
    {
        foreach (var pass in all) pass.Clear();
    }
}
