namespace Engine;

/// <summary>Brings sizes and layouts up to date before the cameras draw. Meshes are built later, when they are drawn.</summary>
internal static class CanvasUpdates
{
    /// <summary>How often layouts run when they change each other's sizes; what is left then waits for the next frame.</summary>
    const int MostRounds = 4;

    static readonly HashSet<SceneNode> layouts = [];
    static readonly List<SceneNode> ordered = [];
    static readonly List<IRebuildListener> listeners = [], called = [];
    static bool running;

    public static void Add(IRebuildListener listener)
    {
        if (!listeners.Contains(listener)) listeners.Add(listener);
    }

    public static void MarkLayout(SceneNode root) => layouts.Add(root);
    public static void ForgetLayout(SceneNode root) => layouts.Remove(root);

    /// <summary>Brings everything up to date: once a frame, and whenever code wants to read finished sizes.</summary>
    public static void Run()
    {
        if (running) return;
        running = true;
        Canvas.FitRoots();
        RectChanges.Report();
        CallListeners();
        LayoutGroup.FindChangedChildren();
        RectChanges.Report();
        for (var round = 0; round < MostRounds && layouts.Count > 0; round++)
        {
            RunLayouts();
            RectChanges.Report();
        }
        running = false;
    }

    public static void Clear()
    {
        layouts.Clear();
        listeners.Clear();
        RectChanges.Clear();
        running = false;
    }

    static void CallListeners()
    {
        if (listeners.Count == 0) return;
        called.AddRange(listeners);
        listeners.Clear();
        foreach (var listener in called)
            if (EngineObject.IsAlive(listener))
                Guard.Call(listener, static l => l.OnBeforeLayout());
        called.Clear();
    }

    static void RunLayouts()
    {
        ordered.AddRange(layouts);
        layouts.Clear();
        // Outer layouts run first, since they give the inner ones their sizes.
        if (ordered.Count > 1) ordered.Sort(static (a, b) => Depth(a).CompareTo(Depth(b)));
        foreach (var root in ordered) LayoutPass.Run(root);
        ordered.Clear();
    }

    static int Depth(SceneNode node)
    {
        var depth = 0;
        for (var above = node.ParentNode; above is not null; above = above.ParentNode) depth++;
        return depth;
    }
}
