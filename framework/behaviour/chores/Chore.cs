using System.Collections;
using System.Reflection;

namespace Quorin;

/// <summary>
/// A task that runs in steps on one thread and waits between them without blocking it. Its body is a routine (an iterator);
/// what the routine yields says what it waits for: <see cref="WaitFor"/>, another routine, another chore, or how to end:
/// <see cref="Exit"/>, <see cref="Exitable"/>. A yielded routine runs to its end before the one that yielded it goes on.
/// <para>Rules for all who write routines:</para>
/// <para>- No <c>try/finally</c> and no <c>using</c> around a yield: a cancelled routine is dropped without clean-up.</para>
/// <para>- Read the fields of an interface message before the first yield: the next click reuses the message.</para>
/// <para>- Yield <c>WaitFor.Seconds</c>, <c>Exit.AndContinue</c> and <c>Exitable.*</c> at once, never store them: they are shared objects.</para>
/// <para>- When an answer may come at once, make its signal before the call that raises it, and yield it after.</para>
/// </summary>
public partial class Chore
{
    public enum StateType { Ready, Executing, Done, Canceled }

    /// <summary>Used in log lines only; empty: the name of the routine.</summary>
    public string InternalName = "";

    /// <summary>Told at each end, whether <see cref="IsDone"/> or <see cref="IsCanceled"/>. A listener may start the chore again.</summary>
    public Action<Chore>? OnFinished;

    // The last one is advanced; those below wait for its end. Most chores have one, and chores come by the hundred.
    readonly List<IEnumerator> routines = new(1);
    Func<IEnumerator>? factoryFunc;

    // Tells a step that somebody ended this run, and perhaps began another, while it was at work.
    int runNumber;
    bool isCancelAsked;

    public StateType State { get; private set; }

    /// <summary>The chore's own step is running.</summary>
    public bool IsOnStack { get; private set; }

    /// <summary>When a sleeping chore wakes, by <see cref="TimeEx.Time"/>.</summary>
    public float AwakeTime { get; private set; }

    /// <summary>What the chore waits for, if it is a signal.</summary>
    public ChoreSignal? Signal { get; private set; }
    public ChoreScheduler? Scheduler { get; private set; }

    /// <summary>Its owner steps it, by <see cref="CustomUpdate"/>.</summary>
    public bool CustomHosting { get; private set; }
    public bool CustomUpdatable { get; internal set; }

    public bool IsExecuting => State == StateType.Executing;
    public bool IsDone => State == StateType.Done;
    public bool IsCanceled => State == StateType.Canceled;

    /// <summary>Its last run was cancelled because the routine threw.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Made from a factory: it can run again.</summary>
    public bool IsResettable => factoryFunc != null;

    /// <summary>Starts on the calling thread's scheduler; the first step runs at once.</summary>
    public bool Execute() => Execute(Cord.Current.GetChoreScheduler());

    public bool Execute(ChoreScheduler scheduler)
    {
        if (!Begin(scheduler, nameof(Execute))) return false;
        scheduler.ExecuteChore(this);
        return true;
    }

    /// <summary>Starts a chore that the caller steps itself. Time and signals still wake it.</summary>
    public bool CustomExecute()
    {
        if (!Begin(Cord.Current.GetChoreScheduler(), nameof(CustomExecute))) return false;
        CustomHosting = true;
        Scheduler!.CustomExecute(this);
        return true;
    }

    /// <summary>Runs the next step unless the chore still waits.</summary>
    public void CustomUpdate()
    {
        if (!IsExecuting) return;
        if (!CustomHosting) EngineConsole.Error("Chore.CustomUpdate(): Only can be called for the chore executed by CustomExecute().");
        else if (CustomUpdatable) Scheduler!.CustomExecute(this);
    }

    /// <summary>
    /// Ends the chore now. From inside its own step it only ends at its next yield, and the result is false:
    /// yield <see cref="Exitable"/> actions for what cancels the chore.
    /// </summary>
    public bool Cancel()
    {
        if (!IsExecuting) return false;
        if (IsOnStack)
        {
            isCancelAsked = true;
            EngineConsole.Warning("Chore.Cancel(): Self-Canceled: " + InternalName);
            return false;
        }
        Scheduler!.CancelSchedule(this);
        Scheduler = null;
        Finish(StateType.Canceled);
        return true;
    }

    /// <summary>Makes a chore ready for a new run, with a new routine.</summary>
    public void Reset()
    {
        if (State == StateType.Ready) return;
        if (!IsResettable)
        {
            EngineConsole.Error("Chore.Reset(): Unresettable Chore: " + InternalName);
            return;
        }
        Cancel();
        // The chore's own step goes on, and a listener may have reset or started it already.
        if (State is StateType.Executing or StateType.Ready) return;
        State = StateType.Ready;
        routines.Add(factoryFunc!());
    }

    public bool IsFrom(Assembly assembly) => routines.Count > 0 && routines[0].GetType().Assembly == assembly;

    bool Begin(ChoreScheduler scheduler, string operation)
    {
        if (IsExecuting) return false;
        if (State != StateType.Ready && !IsResettable)
        {
            EngineConsole.Error($"Chore.{operation}(): Unresettable Chore: {InternalName}");
            return false;
        }
        Reset();
        runNumber++;
        State = StateType.Executing;
        HasFailed = false;
        if (InternalName.Length == 0) InternalName = routines[0].GetType().FullName!;
        Scheduler = scheduler;
        return true;
    }

    void Finish(StateType state)
    {
        routines.Clear();
        Signal = null;
        CustomHosting = CustomUpdatable = IsOnStack = isCancelAsked = false;
        State = state;
        foreach (var listener in Delegate.EnumerateInvocationList(OnFinished))
        {
            try
            {
                listener(this);
            }
            catch (Exception e)
            {
                EngineConsole.Exception(e);
            }
        }
    }
}
