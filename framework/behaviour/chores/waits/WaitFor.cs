using System.Linq.Expressions;

namespace Quorin;

/// <summary>What a routine can yield to wait. Some members return a signal that will hold the outcome: store, yield, read it.</summary>
public static class WaitFor
{
    /// <summary>The value that <see cref="Resume"/> passes; it means nothing.</summary>
    public enum ResumeType { Value }

    /// <summary>Waits for the next update.</summary>
    public static object? Update() => null;

    public static ChoreInstruction FixedUpdate() => ChoreInstructionDepot.WaitForFixedUpdate;

    /// <summary>Waits for the end of the frame, after it is drawn.</summary>
    public static ChoreInstruction OnDisplaying() => ChoreInstructionDepot.WaitForOnDisplaying;

    /// <summary>Waits for seconds of real time, which go on while the game is paused.</summary>
    public static ChoreInstruction Seconds(float seconds)
    {
        var instruction = ChoreInstructionDepot.WaitForSeconds;
        instruction.Time = seconds;
        return instruction;
    }

    /// <summary>Waits for seconds of game time, which follow the game's speed and stop while it is paused.</summary>
    public static WaitForEnumerator GameSeconds(float seconds) => WaitForGameSecondPooled.Spawn(seconds);

    /// <summary>Waits until the condition is true. It is checked in every update.</summary>
    public static WaitForEnumerator Condition(Func<bool> condition) => new WaitForCondition(condition);

    public static WaitForEnumerator Async(AsyncOperation operation) => new WaitForAsyncOperation(operation);

    /// <summary>Sends the request and waits until it has succeeded or failed.</summary>
    public static WaitForEnumerator WebRequest(EngineWebRequest request) => new WaitForWebRequest(request);

    public static ChoreSignal? EngineRoutine(EngineRoutine routine)
    {
        if (GameSystem.CoroutineProcessor != null) return new ChoreSignalEngineRoutine(routine);
        EngineConsole.Error("WaitFor.EngineRoutine(): There is no GameSystem.CoroutineProcessor");
        return null;
    }

    /// <summary>Waits until the chore has ended, done or cancelled. Starts it if it is neither running nor done.</summary>
    public static ChoreSignalChoreFinished Chore(Chore chore) => new(chore);

    /// <summary>Waits until somebody calls <see cref="Chore.Resume"/> on the waiting chore.</summary>
    public static ChoreSignalData<ResumeType> Resume() => new();

    /// <summary>Waits until somebody passes a value of this type to the waiting chore.</summary>
    public static ChoreSignalData<T> FetchInput<T>() => new();

    /// <summary>Offers a value, and waits until somebody takes it from the waiting chore.</summary>
    public static ChoreSignalData<T> FetchOutput<T>(T value) => new(value);

    /// <summary>Waits until all signals have triggered. Takes only signals, no routines.</summary>
    public static WaitForAll<T> All<T>(params T[] signals) where T : ChoreSignal => new([.. signals]);

    public static WaitForAll<T> All<T>(List<T> signals) where T : ChoreSignal => new(signals);

    public static WaitForAny<T> Any<T>(params T[] signals) where T : ChoreSignal => new([.. signals]);

    public static WaitForAny<T> Any<T>(List<T> signals) where T : ChoreSignal => new(signals);

    /// <summary>Waits for a system operation: pass the returned signal to it as the callback.</summary>
    public static ChoreSignalAsyncCallback AsyncCallback() => new();

    /// <param name="run">Causes the event; called after the signal has begun to listen.</param>
    public static ChoreSignalDelegate Event(Action<Action> adder, Action<Action> remover, Action? run = null) =>
        After(new ChoreSignalDelegate(adder, remover), run);

    public static ChoreSignalDelegate<T1> Event<T1>(Action<Action<T1>> adder, Action<Action<T1>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1>(adder, remover), run);

    public static ChoreSignalDelegate<T1, T2> Event<T1, T2>(Action<Action<T1, T2>> adder, Action<Action<T1, T2>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1, T2>(adder, remover), run);

    public static ChoreSignalDelegate<T1, T2, T3> Event<T1, T2, T3>(
        Action<Action<T1, T2, T3>> adder, Action<Action<T1, T2, T3>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1, T2, T3>(adder, remover), run);

    /// <summary>Waits until a callback member is called: <c>WaitFor.Delegate(() => door.Opened, door.Open)</c>.</summary>
    /// <param name="run">Causes the call; runs after the signal has begun to listen.</param>
    public static ChoreSignalDelegate Delegate(Expression<Func<Action?>> member, Action? run = null)
    {
        var (adder, remover) = AccessorsOf(member);
        return Event(adder, remover, run);
    }

    public static ChoreSignalDelegate<T1> Delegate<T1>(Expression<Func<Action<T1>?>> member, Action? run = null)
    {
        var (adder, remover) = AccessorsOf(member);
        return Event(adder, remover, run);
    }

    public static ChoreSignalDelegate<T1, T2> Delegate<T1, T2>(Expression<Func<Action<T1, T2>?>> member, Action? run = null)
    {
        var (adder, remover) = AccessorsOf(member);
        return Event(adder, remover, run);
    }

    public static ChoreSignalDelegate<T1, T2, T3> Delegate<T1, T2, T3>(Expression<Func<Action<T1, T2, T3>?>> member, Action? run = null)
    {
        var (adder, remover) = AccessorsOf(member);
        return Event(adder, remover, run);
    }

    /// <summary>Waits for a message of this class; without a filter, for any message of the class.</summary>
    public static ChoreSignalMessage<T> Message<T>(object? filter = null, HandlerPriority priority = HandlerPriority.Default) where T : MessageBase =>
        Message<T>(filter, (int)priority);

    public static ChoreSignalMessage<T> Message<T>(object? filter, int priority) where T : MessageBase
    {
        var signal = new ChoreSignalMessage<T>();
        signal.Kind<T>(filter, priority);
        return signal;
    }

    /// <summary>Waits for one of several messages. Add their kinds, and perhaps a time-out, before yielding the signal.</summary>
    public static ChoreSignalMessages Messages() => new();

    public static ChoreSignalMessages<T1, T2> Messages<T1, T2>() where T1 : MessageBase where T2 : MessageBase
    {
        var signal = new ChoreSignalMessages<T1, T2>();
        signal.Kind<T1>();
        signal.Kind<T2>();
        return signal;
    }

    public static ChoreSignalMessages<T1, T2, T3> Messages<T1, T2, T3>() where T1 : MessageBase where T2 : MessageBase where T3 : MessageBase
    {
        var signal = new ChoreSignalMessages<T1, T2, T3>();
        signal.Kind<T1>();
        signal.Kind<T2>();
        signal.Kind<T3>();
        return signal;
    }

    /// <summary>Sends a request and waits for the reply, which is in its fields. The signal is cancelled if nobody handles it.</summary>
    public static ChoreSignalReply<T> Reply<T>(T request, object? filter = null) where T : RequestBase => new(request, filter);

    /// <summary>Waits for the reply to a request that the caller sends.</summary>
    public static ChoreSignalOnlyReply<T> OnlyReply<T>(T request, HandlerPriority priority = HandlerPriority.Default) where T : RequestBase =>
        new(request, priority);

    public static ChoreSignalOnlyReply<T> OnlyReply<T>(T request, int priority) where T : RequestBase => new(request, priority);

    static (Action<T> Adder, Action<T> Remover) AccessorsOf<T>(Expression<Func<T?>> access) where T : System.Delegate
    {
        var member = MemberDesignator.Create(access);
        return (callback => member.Set((T?)System.Delegate.Combine(member.Get(), callback)),
            callback => member.Set((T?)System.Delegate.Remove(member.Get(), callback)));
    }

    static T After<T>(T signal, Action? run)
    {
        run?.Invoke();
        return signal;
    }
}

public static class WaitForEx
{
    public static ChoreSignalTweenCompletion TweenCompletion(Tween tween) => new(tween);
}
