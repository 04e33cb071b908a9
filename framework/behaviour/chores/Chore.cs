using System.Collections;

namespace Quorin;

/// <summary>A task that runs in steps and waits between them without blocking its thread.</summary>
public class Chore
{
    public enum StateType { Ready, Executing, Done, Canceled }

    /// <summary>What a step asks of the scheduler.</summary>
    public enum YieldType { Done, Update, FixedUpdate, OnDisplaying, Time, Signal }

    public string InternalName = "";
    public Action<Chore>? OnFinished;

    readonly List<IEnumerator> routines = [];
    readonly Func<IEnumerator>? factoryFunc;

    public Chore(IEnumerator routine) => routines.Add(routine);

    public Chore(Func<IEnumerator> factory)
    {
        factoryFunc = factory;
        routines.Add(factory());
    }

    public StateType State { get; private set; }
    public ChoreScheduler? Scheduler { get; private set; }
    public bool IsOnStack { get; private set; }
    public bool IsExecuting => State == StateType.Executing;
    public bool IsDone => State == StateType.Done;
    public bool IsCanceled => State == StateType.Canceled;
    public bool IsResettable => factoryFunc != null;

    public static Chore Create(IEnumerator routine) => new(routine);
    public static Chore Create(Func<IEnumerator> factory) => new(factory);

    public static Chore Execute(IEnumerator routine) => Started(new Chore(routine));
    public static Chore Execute(Func<IEnumerator> factory) => Started(new Chore(factory));

    /// <summary>Starts on the calling thread's scheduler; the first step runs at once.</summary>
    public bool Execute() => Execute(Cord.Current.GetChoreScheduler());

    public bool Execute(ChoreScheduler scheduler)
    {
        if (IsExecuting) return false;
        if (State != StateType.Ready)
        {
            Reset();
            if (State != StateType.Ready) return false;
        }
        State = StateType.Executing;
        if (InternalName.Length == 0) InternalName = routines[0].GetType().FullName!;
        Scheduler = scheduler;
        scheduler.ExecuteChore(this);
        return true;
    }

    public bool Cancel()
    {
        if (!IsExecuting) return false;
        Scheduler?.CancelSchedule(this);
        Scheduler = null;
        Finish(StateType.Canceled);
        return true;
    }

    public void Reset()
    {
        if (State == StateType.Ready) return;
        if (factoryFunc == null)
        {
            EngineConsole.Error("Chore.Reset(): Unresettable Chore: " + InternalName);
            return;
        }
        Cancel();
        State = StateType.Ready;
        routines.Add(factoryFunc());
    }

    /// <summary>One step; only the scheduler calls it.</summary>
    public YieldType StepExecute()
    {
        IsOnStack = true;
        try
        {
            while (routines.Count > 0)
            {
                var top = routines[^1];
                if (!top.MoveNext())
                {
                    if (routines.Count > 0) routines.RemoveAt(routines.Count - 1);
                }
                else if (top.Current is IEnumerator nested)
                    routines.Add(nested);
                else
                    return IsExecuting ? YieldType.Update : YieldType.Done;
            }
            if (IsExecuting) Finish(StateType.Done);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            Finish(StateType.Canceled);
        }
        finally
        {
            IsOnStack = false;
        }
        return YieldType.Done;
    }

    static Chore Started(Chore chore)
    {
        chore.Execute();
        return chore;
    }

    void Finish(StateType state)
    {
        routines.Clear();
        State = state;
        OnFinished?.Invoke(this);
    }
}
