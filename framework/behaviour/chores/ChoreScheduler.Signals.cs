namespace Quorin;

// Keeps the chores that wait for a signal. Any thread may trigger a signal, so all of this is locked.
public sealed partial class ChoreScheduler
{
    readonly Lock lockObj = new();
    readonly Dictionary<ChoreSignal, List<Chore>> signalMap = [];
    readonly Pool<List<Chore>> waitListPool = new();
    readonly Action<ChoreSignal> trigger;

    // Chores woken by another thread; they go on in the next update.
    List<Chore> syncedChores = [];
    List<Chore> syncedChoresBuffer = [];
    int threadId;

    public ChoreScheduler() => trigger = Trigger;

    /// <summary>How many chores wait for a signal that only their own thread triggers.</summary>
    public int GetSignalMapChoreCount() => CountWaiting(syncRequired: false);

    /// <summary>How many chores wait for a signal that any thread may trigger.</summary>
    public int GetSyncSignalMapChoreCount() => CountWaiting(syncRequired: true);

    /// <summary>
    /// Wakes all chores that wait for the signal, in the order in which they came. They go on at once, or in the next update if another
    /// thread triggers the signal or could do so.
    /// </summary>
    public void Trigger(ChoreSignal signal)
    {
        List<Chore>? woken;
        lock (lockObj)
        {
            if (!signalMap.Remove(signal, out woken)) return;
            if (signal.SyncRequired || threadId != Environment.CurrentManagedThreadId)
            {
                AwakeLater(woken);
                return;
            }
        }
        // Check each chore again: the step of the one before may have cancelled it.
        foreach (var chore in woken)
            if (chore.IsExecuting && chore.Signal == signal)
                ExecuteChore(chore);
        lock (lockObj) Free(woken);
    }

    void WaitSignal(Chore chore)
    {
        var signal = chore.Signal!;
        lock (lockObj)
        {
            if (!signalMap.TryGetValue(signal, out var waiting))
            {
                signalMap[signal] = waiting = waitListPool.Spawn();
                signal.Raised += trigger;
            }
            waiting.Add(chore);
            // Another thread may have triggered the signal after this chore's step had found it untriggered.
            if (signal.IsTriggered && signalMap.Remove(signal)) AwakeLater(waiting);
        }
    }

    bool RemoveFromSignalMap(Chore chore)
    {
        if (chore.Signal is not { } signal) return false;
        lock (lockObj)
        {
            if (!signalMap.TryGetValue(signal, out var waiting)) return syncedChores.Remove(chore);
            if (!waiting.Remove(chore)) return false;
            if (waiting.Count > 0) return true;
            signalMap.Remove(signal);
            signal.Raised -= trigger;
            Free(waiting);
        }
        signal.CancelIfAbandoned();
        return true;
    }

    void AwakeSynced()
    {
        lock (lockObj) (syncedChores, syncedChoresBuffer) = (syncedChoresBuffer, syncedChores);
        foreach (var chore in syncedChoresBuffer) Awake(chore);
        syncedChoresBuffer.Clear();
    }

    void AwakeLater(List<Chore> woken)
    {
        syncedChores.AddRange(woken);
        Free(woken);
    }

    void Free(List<Chore> waiting)
    {
        waiting.Clear();
        waitListPool.Despawn(waiting);
    }

    void ClearSignals()
    {
        lock (lockObj)
        {
            signalMap.Clear();
            syncedChores.Clear();
        }
    }

    int CountWaiting(bool syncRequired)
    {
        lock (lockObj) return signalMap.Where(pair => pair.Key.SyncRequired == syncRequired).Sum(pair => pair.Value.Count);
    }

    void AddSignalWaitersTo(List<Chore> chores)
    {
        lock (lockObj)
        {
            foreach (var waiting in signalMap.Values) chores.AddRange(waiting);
            chores.AddRange(syncedChores);
        }
    }
}
