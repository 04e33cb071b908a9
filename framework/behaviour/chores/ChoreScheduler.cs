using System.Reflection;

namespace Quorin;

/// <summary>
/// Runs the chores of one thread, phase by phase. A chore that waits stands in exactly one place: in the queue of a phase,
/// among the sleepers, or with its signal. Chores started during a phase take their first step at once and the next one later.
/// </summary>
public sealed partial class ChoreScheduler
{
    public enum Phase { FixedUpdate, Update, OnDisplaying }

    readonly FrameQueue fixedUpdateQueue = new();
    readonly FrameQueue updateQueue = new();
    readonly FrameQueue displayingQueue = new();
    readonly PriorityQueue<float, Chore> timeQueue = new();

    // Fell asleep before this frame's update and may not wake in it.
    readonly List<Chore> nextFrameTimeSleepings = [];

    /// <summary>A chore has ended because its routine threw. Whatever it has taken and would have given back in a later step is still held.</summary>
    public event Action? Failed;

    public bool IsInitialized { get; private set; }

    public Phase CurrentPhase { get; private set; }

    /// <summary>All chores that wait for something.</summary>
    public int Count => GetWaitingChores().Count;

    public void Initialize() => IsInitialized = true;

    /// <summary>Drops all chores as they are: nobody is told.</summary>
    public void Cleanup()
    {
        if (!IsInitialized) return;
        fixedUpdateQueue.Clear();
        updateQueue.Clear();
        displayingQueue.Clear();
        timeQueue.Clear();
        nextFrameTimeSleepings.Clear();
        ClearSignals();
        IsInitialized = false;
    }

    public void FixedUpdate() => ExecuteQueue(fixedUpdateQueue.Current);

    public void PreUpdate() => CurrentPhase = Phase.Update;

    public void Update()
    {
        AwakeSynced();
        AwakeTimeSleepings();
        ExecuteQueue(updateQueue.Current);
    }

    public void EndFrame()
    {
        fixedUpdateQueue.Swap();
        updateQueue.Swap();
        CurrentPhase = Phase.FixedUpdate;
    }

    public void OnDisplaying()
    {
        CurrentPhase = Phase.OnDisplaying;
        ExecuteQueue(displayingQueue.Current);
        displayingQueue.Swap();
        CurrentPhase = Phase.FixedUpdate;
    }

    /// <summary>A whole frame, for threads that have none.</summary>
    public void Service()
    {
        FixedUpdate();
        PreUpdate();
        Update();
        EndFrame();
        OnDisplaying();
    }

    /// <summary>Runs one step now, then puts the chore where it waits.</summary>
    public void ExecuteChore(Chore chore)
    {
        threadId = Environment.CurrentManagedThreadId;
        chore.CustomUpdatable = false;
        var wait = chore.StepExecute();
        if (wait == Chore.YieldType.Done) return;
        if (wait == Chore.YieldType.Time) Sleep(chore);
        else if (wait == Chore.YieldType.Signal) WaitSignal(chore);
        else if (chore.CustomHosting) chore.CustomUpdatable = true;
        else QueueOf(wait).Add(chore);
    }

    /// <inheritdoc cref="ExecuteChore"/>
    public void Schedule(Chore chore) => ExecuteChore(chore);

    /// <summary>One step of a chore that its owner steps: it stands in no phase's queue, but sleeps and waits for signals here.</summary>
    public void CustomExecute(Chore chore) => ExecuteChore(chore);

    /// <summary>Takes a chore out of wherever it waits.</summary>
    public bool CancelSchedule(Chore chore) =>
        fixedUpdateQueue.Remove(chore) || updateQueue.Remove(chore) || displayingQueue.Remove(chore)
        || nextFrameTimeSleepings.Remove(chore) || timeQueue.Remove(chore) || RemoveFromSignalMap(chore);

    /// <summary>Before code that was loaded at run time goes.</summary>
    public void CancelChoresFromAssembly(Assembly assembly)
    {
        foreach (var chore in GetWaitingChores())
            if (chore.IsFrom(assembly))
                chore.Cancel();
    }

    internal void TellFailed() => Failed?.Invoke();

    List<Chore?> QueueOf(Chore.YieldType phase) => phase switch
    {
        Chore.YieldType.FixedUpdate => fixedUpdateQueue.Next,
        Chore.YieldType.OnDisplaying when CurrentPhase == Phase.OnDisplaying => displayingQueue.Next,
        Chore.YieldType.OnDisplaying => displayingQueue.Current,
        _ => updateQueue.Next,
    };

    void Sleep(Chore chore)
    {
        if (CurrentPhase == Phase.FixedUpdate && !chore.CustomHosting) nextFrameTimeSleepings.Add(chore);
        else timeQueue.Enqueue(chore.AwakeTime, chore);
    }

    void AwakeTimeSleepings()
    {
        var now = TimeEx.Time;
        while (!timeQueue.IsEmpty && timeQueue.Peek().Key <= now) Awake(timeQueue.DequeueValue());
        foreach (var chore in nextFrameTimeSleepings) timeQueue.Enqueue(chore.AwakeTime, chore);
        nextFrameTimeSleepings.Clear();
    }

    void Awake(Chore chore)
    {
        if (chore.CustomHosting) chore.CustomUpdatable = true;
        else updateQueue.Current.Add(chore);
    }

    /// <summary>A chore leaves its place before its step; so whoever is cancelled meanwhile is one that comes later.</summary>
    void ExecuteQueue(List<Chore?> queue)
    {
        for (var i = 0; i < queue.Count; i++)
        {
            var chore = queue[i]!;
            queue[i] = null;
            ExecuteChore(chore);
        }
        queue.Clear();
    }

    List<Chore> GetWaitingChores()
    {
        List<Chore> chores = [.. timeQueue.Select(sleeper => sleeper.Value), .. nextFrameTimeSleepings];
        fixedUpdateQueue.AddTo(chores);
        updateQueue.AddTo(chores);
        displayingQueue.AddTo(chores);
        AddSignalWaitersTo(chores);
        return chores;
    }

    /// <summary>The chores that a phase runs now, and those that it runs the next time.</summary>
    sealed class FrameQueue
    {
        public List<Chore?> Current { get; private set; } = [];
        public List<Chore?> Next { get; private set; } = [];

        public bool Remove(Chore chore) => Current.Remove(chore) || Next.Remove(chore);

        public void Swap() => (Current, Next) = (Next, Current);

        public void Clear()
        {
            Current.Clear();
            Next.Clear();
        }

        public void AddTo(List<Chore> chores) => chores.AddRange(Current.Concat(Next).OfType<Chore>());
    }
}
