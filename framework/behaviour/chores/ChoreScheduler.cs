using System.Reflection;

namespace Quorin;

/// <summary>
/// Runs the chores of one thread in the phases of each frame. A waiting chore is in exactly one place: the queue of a phase, the list of
/// sleepers or the list of its signal. A chore that is started during a phase takes its first step at once.
/// </summary>
public sealed partial class ChoreScheduler
{
    public enum Phase { FixedUpdate, Update, OnDisplaying }

    readonly FrameQueue fixedUpdateQueue = new();
    readonly FrameQueue updateQueue = new();
    readonly FrameQueue displayingQueue = new();
    readonly PriorityQueue<float, Chore> timeQueue = new();

    // Chores that went to sleep before this frame's update, and must not wake in it.
    readonly List<Chore> nextFrameTimeSleepings = [];

    /// <summary>Raised when a routine threw and its chore was cancelled. What the routine has not given back stays taken.</summary>
    public event Action? Failed;

    public bool IsInitialized { get; private set; }

    public Phase CurrentPhase { get; private set; }

    /// <summary>How many chores are waiting for something.</summary>
    public int Count => GetWaitingChores().Count;

    public void Initialize() => IsInitialized = true;

    /// <summary>Drops all chores without cancelling them, so that nobody is notified.</summary>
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

    /// <summary>Runs all phases of a frame in a row, for threads that have no frames.</summary>
    public void Service()
    {
        FixedUpdate();
        PreUpdate();
        Update();
        EndFrame();
        OnDisplaying();
    }

    /// <summary>Runs one step of the chore, then keeps the chore where its wait will end.</summary>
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

    /// <summary>Runs one step of a chore whose owner runs its steps. It joins no phase's queue, but may sleep or wait here.</summary>
    public void CustomExecute(Chore chore) => ExecuteChore(chore);

    /// <summary>Removes a chore from wherever it waits; false when it waits nowhere.</summary>
    public bool CancelSchedule(Chore chore) =>
        fixedUpdateQueue.Remove(chore) || updateQueue.Remove(chore) || displayingQueue.Remove(chore)
        || nextFrameTimeSleepings.Remove(chore) || timeQueue.Remove(chore) || RemoveFromSignalMap(chore);

    /// <summary>Cancels all chores whose routine comes from this assembly. Call it before unloading one.</summary>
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

    /// <summary>Runs all chores of a queue. Each leaves its place before its step, so a step can only cancel chores further back.</summary>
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

    /// <summary>The chores that a phase runs this time, and those for the next time.</summary>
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
