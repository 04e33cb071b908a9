using System.Collections;

namespace Quorin;

public partial class Chore
{
    /// <summary>How many steps a chore may take without waiting. An endless loop of them would freeze the game.</summary>
    const int MAX_ADVANCES = 10_000;

    /// <summary>Called with each routine before it goes on, for tools and tests. When it throws, the routine has failed.</summary>
    internal static Action<IEnumerator>? Advancing;

    /// <summary>What a chore waits for after a step; tells the scheduler where to keep it.</summary>
    public enum YieldType { Done, Update, FixedUpdate, OnDisplaying, Time, Signal }

    /// <summary>Runs the chore until it has to wait or ends. Only the scheduler calls this.</summary>
    public YieldType StepExecute()
    {
        var (run, scheduler) = (runNumber, Scheduler!);
        try
        {
            IsOnStack = true;
            var wait = Step();
            IsOnStack = false;
            return wait;
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            EngineConsole.Error("InternalName: " + InternalName);
            if (!IsIn(run)) return YieldType.Done;
            HasFailed = true;
            End(StateType.Canceled);
            scheduler.TellFailed();
            return YieldType.Done;
        }
    }

    YieldType Step()
    {
        if (Signal is { IsTriggered: false })
        {
            EngineConsole.Error("Chore.StepExecute(): Executed while Signal is not triggered: " + Signal.GetType().Name);
            return YieldType.Signal;
        }
        Signal = null;
        for (var advances = 0; advances < MAX_ADVANCES; advances++)
        {
            var routine = routines[^1];
            YieldType? wait = null;
            Advancing?.Invoke(routine);
            if (!routine.MoveNext())
            {
                routines.RemoveLast();
                if (routines.Count == 0) return End(StateType.Done);
            }
            else if (isCancelAsked) return GiveUp(routine.Current as ChoreSignal);
            else wait = React(routine.Current);

            if (isCancelAsked) return GiveUp(Signal);
            if (wait != null) return wait.Value;
        }
        EngineConsole.Error($"Chore.StepExecute(): Never waits, goes on in the next update: {InternalName}");
        return YieldType.Update;
    }

    /// <summary>Decides by the yielded value what to wait for; null when the chore may go on at once.</summary>
    YieldType? React(object? yielded)
    {
        switch (yielded)
        {
            case null:
                return YieldType.Update;
            case IEnumerator nested:
                routines.Add(nested);
                return null;
            case ChoreSignal signal:
                return WaitUnlessTriggered(signal);
            case ChoreInstruction instruction:
                return Follow(instruction);
            case Chore other:
                if (!other.IsExecuting) other.Execute();
                return other.IsExecuting ? WaitUnlessTriggered(new ChoreSignalChoreFinished(other)) : null;
            case EngineWait:
                EngineConsole.Error($"Chore.StepExecute(): DO NOT Use Chore with {nameof(EngineRoutine)}, {nameof(EngineWait)} together");
                return YieldType.Update;
            default:
                return YieldType.Update;
        }
    }

    YieldType? WaitUnlessTriggered(ChoreSignal signal)
    {
        if (signal.IsTriggered) return null;
        Signal = signal;
        return YieldType.Signal;
    }

    YieldType? Follow(ChoreInstruction instruction)
    {
        switch (instruction.Type)
        {
            case ChoreInstructionType.WaitForFixedUpdate:
                return YieldType.FixedUpdate;
            case ChoreInstructionType.WaitForOnDisplaying:
                return YieldType.OnDisplaying;
            case ChoreInstructionType.WaitForSeconds:
                AwakeTime = TimeEx.Time + ((WaitForSecondsInstruction)instruction).Time;
                return YieldType.Time;
            case ChoreInstructionType.Exit:
                routines.RemoveLast();
                return routines.Count == 0 ? End(StateType.Done) : null;
            case ChoreInstructionType.ExitAllChain:
                return End(StateType.Done);
            case ChoreInstructionType.ExitAndContinue:
                routines[^1] = ((ExitAndContinueInstrution)instruction).Enumerator;
                return null;
            case ChoreInstructionType.Exitable:
                return RunOffStack((ExitableInstrution)instruction);
            default:
                return YieldType.Update;
        }
    }

    /// <summary>Runs an action that may cancel this chore, and even start it again.</summary>
    YieldType? RunOffStack(ExitableInstrution instruction)
    {
        var run = runNumber;
        IsOnStack = false;
        instruction.Execute();
        if (!IsIn(run)) return YieldType.Done;
        IsOnStack = true;
        return null;
    }

    /// <summary>Ends a chore that cancelled itself during its step, and drops the signal that it was about to wait for.</summary>
    YieldType GiveUp(ChoreSignal? signal)
    {
        signal?.CancelIfAbandoned();
        return End(StateType.Canceled);
    }

    bool IsIn(int run) => IsExecuting && runNumber == run;

    YieldType End(StateType state)
    {
        if (state == StateType.Canceled) Scheduler = null;
        Finish(state);
        return YieldType.Done;
    }
}
