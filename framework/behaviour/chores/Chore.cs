using System.Collections;
using System.Reflection;

namespace Quorin;

/// <summary>
/// A task that runs in steps and waits between them without blocking the thread. Its body is an iterator, called a routine. What the
/// routine yields says what to wait for: a member of <see cref="WaitFor"/>, another chore, or another routine, which runs to its end first.
/// To end the routine, yield <see cref="Exit"/>; for an action that may cancel the chore, yield <see cref="Exitable"/>.
/// <para>Rules for routines:</para>
/// <para>- No <c>try/finally</c> and no <c>using</c> around a yield, as they don't run when the chore is cancelled: yield <see cref="AtEnd"/>.</para>
/// <para>- Read the fields of a message from a button or other control before the first yield: the next click reuses the object.</para>
/// <para>- Yield <c>WaitFor.Seconds</c>, <c>Exit.AndContinue</c> and <c>Exitable.*</c> at once, don't store them: they are shared.</para>
/// <para>- If an answer may come at once, create its signal first, then make the call that causes the answer, then yield the signal.</para>
/// </summary>
public partial class Chore
{
    public enum StateType { Ready, Executing, Done, Canceled }

    /// <summary>The chore's name in log lines; the routine's name when left empty.</summary>
    public string InternalName = "";

    /// <summary>Called each time the chore ends, whether done or cancelled. A listener may start the chore again.</summary>
    public Action<Chore>? OnFinished;

    // A stack: the last routine runs, the others wait for it to end. There are hundreds of chores, and most have one routine.
    readonly List<IEnumerator> routines = new(1);
    Func<IEnumerator>? factoryFunc;

    List<AtEndInstruction>? endings;

    // Lets a step notice that the chore was ended meanwhile, and perhaps started again.
    int runNumber;
    bool isCancelAsked;

    public StateType State { get; private set; }

    /// <summary>True while the chore runs a step, false while it waits.</summary>
    public bool IsOnStack { get; private set; }

    /// <summary>When a chore that waits for some seconds goes on, in the time of <see cref="TimeEx.Time"/>.</summary>
    public float AwakeTime { get; private set; }

    /// <summary>The signal that the chore waits for; null when it waits for something else.</summary>
    public ChoreSignal? Signal { get; private set; }
    public ChoreScheduler? Scheduler { get; private set; }

    /// <summary>True when the chore was started by <see cref="CustomExecute"/>, so that its owner runs its steps.</summary>
    public bool CustomHosting { get; private set; }
    public bool CustomUpdatable { get; internal set; }

    public bool IsExecuting => State == StateType.Executing;
    public bool IsDone => State == StateType.Done;
    public bool IsCanceled => State == StateType.Canceled;

    /// <summary>True when the last run was cancelled because the routine threw an exception.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Whether the chore can run again; only one made from a factory can.</summary>
    public bool IsResettable => factoryFunc != null;

    /// <summary>Does something each time the chore ends with an exception, so that what waits for it can go on.</summary>
    public void WhenFailed(Action action) => OnFinished += ended =>
    {
        if (ended.HasFailed) action();
    };

    /// <summary>Starts the chore on the calling thread's scheduler; the first step runs at once. False when it can't start.</summary>
    public bool Execute() => Execute(Cord.Current.GetChoreScheduler());

    public bool Execute(ChoreScheduler scheduler)
    {
        if (!Begin(scheduler, nameof(Execute))) return false;
        scheduler.ExecuteChore(this);
        return true;
    }

    /// <summary>Starts a chore whose steps its owner runs by <see cref="CustomUpdate"/>. Signals still wake it at once.</summary>
    public bool CustomExecute()
    {
        if (!Begin(Cord.Current.GetChoreScheduler(), nameof(CustomExecute))) return false;
        CustomHosting = true;
        Scheduler!.CustomExecute(this);
        return true;
    }

    /// <summary>Runs the next step of a chore started by <see cref="CustomExecute"/>, unless it still waits.</summary>
    public void CustomUpdate()
    {
        if (!IsExecuting) return;
        if (!CustomHosting) EngineConsole.Error("Chore.CustomUpdate(): Only can be called for the chore executed by CustomExecute().");
        else if (CustomUpdatable) Scheduler!.CustomExecute(this);
    }

    /// <summary>
    /// Ends the chore. A call from the chore's own step returns false, and the chore ends only at its next yield: for an action that may
    /// cancel the chore, yield <see cref="Exitable"/> instead.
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

    /// <summary>Prepares the chore for another run, with a new routine. Cancels it first if it is running.</summary>
    public void Reset()
    {
        if (State == StateType.Ready) return;
        if (!IsResettable)
        {
            EngineConsole.Error("Chore.Reset(): Unresettable Chore: " + InternalName);
            return;
        }
        Cancel();
        // During its own step the chore is not cancelled yet, and a listener may have reset or started it again.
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
        // One of them may start the chore again, which then gets a list of its own.
        var left = endings;
        endings = null;
        if (left != null) RunEndings(left, routinesLeft: 0, isCancelled: state == StateType.Canceled && !HasFailed);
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
