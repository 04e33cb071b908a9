namespace Quorin;

/// <summary>Runs handlers with <see cref="ChoreScheme.Thread"/> on background threads, which start with the first such message.</summary>
public sealed class DispatcherThreadPool
{
    const int CLEANUP_WAIT_MS = 100;
    const int WORKLOAD_WARNING_COUNT = 10;

    readonly object lockObj = new();
    readonly Queue<Action> workLoads = [];
    int workingCount;
    bool isInitialized;
    bool isCleaningUp;

    // Ends all workers of one start. The next start has its own, so that old workers never take its work.
    CancellationTokenSource? started;

    /// <summary>How many threads there are; 0 means one for each processor. To be set before the first message.</summary>
    public int WorkerCount { get; private set; }

    public void Initialize() => isInitialized = true;

    public void SetWorkerCount(int count)
    {
        if (started != null) EngineConsole.Warning("DispatcherThreadPool.SetWorkerCount(): Should be called before Handle()");
        else WorkerCount = count;
    }

    public void Handle(Action work, MessageCore message)
    {
        var refusal = "";
        var waitingCount = 0;
        lock (lockObj)
        {
            if (!isInitialized) refusal = "DispatcherThreadPool.Handle(): Not initialized: ";
            else if (isCleaningUp) refusal = "DispatcherThreadPool.Handle(): Invoked while cleaning up: ";
            else
            {
                if (started == null) Startup();
                workLoads.Enqueue(work);
                waitingCount = workLoads.Count;
                Monitor.PulseAll(lockObj);
            }
        }
        if (refusal.Length > 0) EngineConsole.Error(refusal + message.GetType().FullName);
        if (waitingCount >= WORKLOAD_WARNING_COUNT) EngineConsole.Warning("DispatcherThreadPool.Handle(): Too many workload left: " + waitingCount);
    }

    /// <summary>Waits briefly for queued and running work, then drops the rest. A busy worker still finishes what it is doing.</summary>
    public void Cleanup()
    {
        if (!isInitialized)
        {
            EngineConsole.Error("DispatcherThreadPool.Cleanup(): Not initialized");
            return;
        }
        var droppedCount = 0;
        lock (lockObj)
        {
            if (started != null)
            {
                isCleaningUp = true;
                var end = Environment.TickCount64 + CLEANUP_WAIT_MS;
                while (workLoads.Count + workingCount > 0 && end - Environment.TickCount64 is > 0 and var left)
                    Monitor.Wait(lockObj, (int)left);
                droppedCount = workLoads.Count;
                workLoads.Clear();
                started.Cancel();
                Monitor.PulseAll(lockObj);
            }
            started = null;
            isInitialized = isCleaningUp = false;
        }
        if (droppedCount > 0) EngineConsole.Warning("DispatcherThreadPool.Cleanup(): Workload dropped: " + droppedCount);
    }

    void Startup()
    {
        started = new CancellationTokenSource();
        var ended = started.Token;
        for (var i = WorkerCount > 0 ? WorkerCount : Environment.ProcessorCount; i > 0; i--)
            new Thread(() => Work(ended)) { Name = "Dispatcher Thread Pool", IsBackground = true }.UnsafeStart();
    }

    void Work(CancellationToken ended)
    {
        while (Next(ended) is { } work)
        {
            try
            {
                work();
            }
            catch (Exception e)
            {
                EngineConsole.Exception(e);
            }
            lock (lockObj)
            {
                workingCount--;
                Monitor.PulseAll(lockObj);
            }
        }
    }

    /// <summary>Waits for the next piece of work; null when this worker has to end.</summary>
    Action? Next(CancellationToken ended)
    {
        lock (lockObj)
        {
            while (!ended.IsCancellationRequested)
            {
                if (workLoads.TryDequeue(out var work))
                {
                    workingCount++;
                    return work;
                }
                Monitor.Wait(lockObj);
            }
            return null;
        }
    }
}
