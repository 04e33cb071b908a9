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
            if (!routine.MoveNext()) wait = EndRoutine();
            else if (isCancelAsked && routine.Current is not AtEndInstruction) return GiveUp(routine.Current as ChoreSignal);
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
                return EndRoutine();
            case ChoreInstructionType.ExitAllChain:
                return End(StateType.Done);
            case ChoreInstructionType.ExitAndContinue:
                routines[^1] = ((ExitAndContinueInstrution)instruction).Enumerator;
                return RunEndings(routines.Count - 1);
            case ChoreInstructionType.Exitable:
                return RunOffStack((ExitableInstrution)instruction, static exitable => exitable.Execute());
            case ChoreInstructionType.AtEnd:
                var ending = (AtEndInstruction)instruction;
                ending.RoutineNumber = routines.Count;
                (endings ??= []).Add(ending);
                return null;
            default:
                return YieldType.Update;
        }
    }

    /// <summary>Ends the routine that has run last, so that its caller goes on.</summary>
    YieldType? EndRoutine()
    {
        if (routines.Count == 1) return End(StateType.Done);
        routines.RemoveLast();
        return RunEndings(routines.Count);
    }

    /// <summary>Does what the routines beyond the first so many have left for their end, the latest first.</summary>
    YieldType? RunEndings(int routinesLeft) =>
        endings == null ? null : RunOffStack((endings, routinesLeft), static ended => RunEndings(ended.endings, ended.routinesLeft, isCancelled: false));

    static void RunEndings(List<AtEndInstruction> endings, int routinesLeft, bool isCancelled)
    {
        while (endings is [.., var ending] && ending.RoutineNumber > routinesLeft)
        {
            endings.RemoveLast();
            if (!isCancelled || ending.EvenIfCancelled) Guard.Run(ending.Action);
        }
    }

    /// <summary>Runs an action that may cancel this chore, and even start it again.</summary>
    YieldType? RunOffStack<T>(T target, Action<T> action)
    {
        var run = runNumber;
        IsOnStack = false;
        action(target);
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
