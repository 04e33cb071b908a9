using System.Linq.Expressions;

namespace Quorin;

/// <summary>What a routine can yield to wait. Some members give a signal that holds what came: keep it, yield it, then read it.</summary>
public static class WaitFor
{
    /// <summary>Carried by <see cref="Resume"/>.</summary>
    public enum ResumeType { Value }

    /// <summary>The next update.</summary>
    public static object? Update() => null;

    public static ChoreInstruction FixedUpdate() => ChoreInstructionDepot.WaitForFixedUpdate;

    /// <summary>The end of the frame, after it is drawn.</summary>
    public static ChoreInstruction OnDisplaying() => ChoreInstructionDepot.WaitForOnDisplaying;

    /// <summary>Real seconds: they pass while the game is paused.</summary>
    public static ChoreInstruction Seconds(float seconds)
    {
        var instruction = ChoreInstructionDepot.WaitForSeconds;
        instruction.Time = seconds;
        return instruction;
    }

    /// <summary>Seconds of game time: they follow its speed and stand still while it is paused.</summary>
    public static WaitForEnumerator GameSeconds(float seconds) => WaitForGameSecondPooled.Spawn(seconds);

    /// <summary>Asked once in every update.</summary>
    public static WaitForEnumerator Condition(Func<bool> condition) => new WaitForCondition(condition);

    public static WaitForEnumerator Async(AsyncOperation operation) => new WaitForAsyncOperation(operation);

    /// <summary>Sends the request and waits until it is done, well or not.</summary>
    public static WaitForEnumerator WebRequest(EngineWebRequest request) => new WaitForWebRequest(request);

    public static ChoreSignal? EngineRoutine(EngineRoutine routine)
    {
        if (GameSystem.CoroutineProcessor != null) return new ChoreSignalEngineRoutine(routine);
        EngineConsole.Error("WaitFor.EngineRoutine(): There is no GameSystem.CoroutineProcessor");
        return null;
    }

    /// <summary>The end of a chore, done or cancelled. One that is not running is started.</summary>
    public static ChoreSignalChoreFinished Chore(Chore chore) => new(chore);

    /// <summary>Until somebody calls <see cref="Chore.Resume"/> on the waiting chore.</summary>
    public static ChoreSignalData<ResumeType> Resume() => new();

    /// <summary>Until somebody hands a value to the waiting chore.</summary>
    public static ChoreSignalData<T> FetchInput<T>() => new();

    /// <summary>Until somebody takes the value from the waiting chore.</summary>
    public static ChoreSignalData<T> FetchOutput<T>(T value) => new(value);

    /// <summary>Until all have triggered. Takes signals, not routines.</summary>
    public static WaitForAll<T> All<T>(params T[] signals) where T : ChoreSignal => new([.. signals]);

    public static WaitForAll<T> All<T>(List<T> signals) where T : ChoreSignal => new(signals);

    public static WaitForAny<T> Any<T>(params T[] signals) where T : ChoreSignal => new([.. signals]);

    public static WaitForAny<T> Any<T>(List<T> signals) where T : ChoreSignal => new(signals);

    /// <summary>Pass the signal as callback to an operation of the system.</summary>
    public static ChoreSignalAsyncCallback AsyncCallback() => new();

    /// <param name="run">What causes the event; called once the signal listens.</param>
    public static ChoreSignalDelegate Event(Action<Action> adder, Action<Action> remover, Action? run = null) =>
        After(new ChoreSignalDelegate(adder, remover), run);

    public static ChoreSignalDelegate<T1> Event<T1>(Action<Action<T1>> adder, Action<Action<T1>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1>(adder, remover), run);

    public static ChoreSignalDelegate<T1, T2> Event<T1, T2>(Action<Action<T1, T2>> adder, Action<Action<T1, T2>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1, T2>(adder, remover), run);

    public static ChoreSignalDelegate<T1, T2, T3> Event<T1, T2, T3>(
        Action<Action<T1, T2, T3>> adder, Action<Action<T1, T2, T3>> remover, Action? run = null) =>
        After(new ChoreSignalDelegate<T1, T2, T3>(adder, remover), run);

    /// <summary>Until a callback member is called: <c>WaitFor.Delegate(() => door.Opened, door.Open)</c>.</summary>
    /// <param name="run">What causes the call; runs once the signal listens.</param>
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

    /// <summary>Without a filter: any message of that class.</summary>
    public static ChoreSignalMessage<T> Message<T>(object? filter = null, HandlerPriority priority = HandlerPriority.Default) where T : MessageBase =>
        Message<T>(filter, (int)priority);

    public static ChoreSignalMessage<T> Message<T>(object? filter, int priority) where T : MessageBase
    {
        var signal = new ChoreSignalMessage<T>();
        signal.Kind<T>(filter, priority);
        return signal;
    }

    /// <summary>Add the kinds, and a time-out if there is one, before you yield it.</summary>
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

    /// <summary>Sends the request; the reply is in its fields. <see cref="ChoreSignal.IsCanceled"/> when nobody handles it.</summary>
    public static ChoreSignalReply<T> Reply<T>(T request, object? filter = null) where T : RequestBase => new(request, filter);

    /// <summary>The reply to a request that you send yourself.</summary>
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

/// <summary>Waits for what the screen shows.</summary>
public static class WaitForEx
{
    public static ChoreSignalTweenCompletion TweenCompletion(Tween tween) => new(tween);
}
