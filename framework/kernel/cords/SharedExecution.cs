namespace Quorin;

/// <summary>
/// Waits for many handles on a single background thread, and runs the action of a handle when it is signalled; if several are, that of the
/// one registered first. A slow action delays all others. The thread starts with the first registration. Any thread may use this class.
/// </summary>
public sealed class SharedExecution
{
    public const float DEFAULT_WAIT_TIME = 0.2f;

    /// <summary>The most handles there can be. A thread can wait for 64, and needs one itself to hear of new ones.</summary>
    public const int MAX_ROUTINES = 63;

    readonly Lock lockObj = new();
    readonly List<Routine> routines = [];
    Worker? worker;

    public bool IsInitialized { get; private set; }

    public bool Initialize()
    {
        lock (lockObj)
        {
            if (IsInitialized) return false;
            return IsInitialized = true;
        }
    }

    /// <summary>Ends the thread. Waits up to <paramref name="waitTime"/> seconds for an action that is running.</summary>
    public void Cleanup(float waitTime = DEFAULT_WAIT_TIME)
    {
        Worker? leaving;
        int remainedCount;
        lock (lockObj)
        {
            leaving = worker;
            remainedCount = routines.Count;
            worker?.Changed.Set();
            worker = null;
            routines.Clear();
            IsInitialized = false;
        }
        if (remainedCount > 0) EngineConsole.Warning("SharedExecution.ThreadCleanup(): Remained routines.Count: " + remainedCount);
        if (leaving?.Thread.Join(TimeSpan.FromSeconds(waitTime > 0 ? waitTime : DEFAULT_WAIT_TIME)) == false)
            EngineConsole.Error("SharedExecution.Cleanup(): Thread not exited. Abort.");
    }

    /// <summary>Runs the action each time the handle is signalled, until it is unregistered or throws.</summary>
    public bool Register(WaitHandle? handle, Action? action)
    {
        if (handle == null || action == null) return Refuse("Register(): Invalid Parameters");
        lock (lockObj)
        {
            if (!IsInitialized) return Refuse("Register(): Accessing after cleaning up.");
            if (routines.Count == MAX_ROUTINES) return Refuse("Register(): Too many routines: " + MAX_ROUTINES);
            routines.Add(new Routine(handle, action));
            (worker ??= Start()).Changed.Set();
            return true;
        }
    }

    /// <summary>Removes a handle with its action. The handle alone decides; which action is passed does not matter.</summary>
    public bool Unregister(WaitHandle? handle, Action? action)
    {
        if (handle == null || action == null) return Refuse("Unregister(): Invalid Parameters");
        lock (lockObj)
        {
            if (!IsInitialized) return Refuse("Unregister(): Accessing after cleaning up.");
            if (routines.Find(routine => routine.Handle == handle) is not { } found) return Refuse("MergeServiceCalls(): Failed to unregister");
            routines.Remove(found);
            worker!.Changed.Set();
            return true;
        }
    }

    static bool Refuse(string reason)
    {
        EngineConsole.Error("SharedExecution." + reason);
        return false;
    }

    Worker Start()
    {
        var changed = new AutoResetEvent(initialState: false);
        var thread = new Thread(() => Guard.Run(changed, Serve)) { Name = "SharedExecution", IsBackground = true };
        thread.UnsafeStart();
        return new Worker(thread, changed);
    }

    void Serve(AutoResetEvent changed)
    {
        while (TakeRoutines(changed) is { } served)
        {
            WaitHandle[] handles = [changed, .. served.Select(routine => routine.Handle)];
            while (WaitForAny(handles) is > 0 and var index)
                if (!Run(served[index - 1]))
                    break;
        }
        changed.Dispose();
    }

    /// <summary>The handles to wait for, with their actions; null when this thread has to end.</summary>
    Routine[]? TakeRoutines(AutoResetEvent changed)
    {
        lock (lockObj)
        {
            if (worker?.Changed != changed) return null;
            routines.RemoveAll(routine => routine.Handle.SafeWaitHandle.IsClosed);
            return [.. routines];
        }
    }

    /// <summary>Returns the index of a signalled handle. If an owner has closed one, 0, which means that the list has changed.</summary>
    static int WaitForAny(WaitHandle[] handles)
    {
        try
        {
            return WaitHandle.WaitAny(handles);
        }
        catch (ObjectDisposedException)
        {
            return 0;
        }
    }

    /// <summary>Runs the action. If it throws, the handle is removed and the result is false.</summary>
    bool Run(Routine routine)
    {
        try
        {
            routine.Action();
            return true;
        }
        catch (Exception e)
        {
            lock (lockObj) routines.Remove(routine);
            EngineConsole.Exception(e);
            return false;
        }
    }

    sealed record Routine(WaitHandle Handle, Action Action);
    sealed record Worker(Thread Thread, AutoResetEvent Changed);
}
