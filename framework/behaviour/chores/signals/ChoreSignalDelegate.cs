/*
 * Turns an outside callback into a signal that triggers once. The constructor hands a handler to
 * addAction; its first call ends the subscription, keeps the arguments and wakes the waiting
 * chores. Losing the last waiting chore does not end the subscription, since the signal is
 * sharable: that takes a callback or Cancel.
 */
namespace Quorin;

/// <summary>Triggers at the first call of a callback. It listens from its creation on, not only once it is yielded.</summary>
public sealed class ChoreSignalDelegate : ChoreSignalDelegateBase<Action>
{
    public ChoreSignalDelegate(Action<Action> addAction, Action<Action> removeAction) : base(removeAction) => Subscribe(addAction, Callback);

    void Callback()
    {
        if (Unsubscribe()) Trigger();
    }
}

public sealed class ChoreSignalDelegate<T1> : ChoreSignalDelegateBase<Action<T1>>
{
    public ChoreSignalDelegate(Action<Action<T1>> addAction, Action<Action<T1>> removeAction) : base(removeAction) => Subscribe(addAction, Callback);

    public T1? Arg1 { get; private set; }

    void Callback(T1 arg1)
    {
        if (!Unsubscribe()) return;
        Arg1 = arg1;
        // Comes after the argument is stored, because a waiting chore may go on inside this call
        // and read it.
        Trigger();
    }
}

public sealed class ChoreSignalDelegate<T1, T2> : ChoreSignalDelegateBase<Action<T1, T2>>
{
    public ChoreSignalDelegate(Action<Action<T1, T2>> addAction, Action<Action<T1, T2>> removeAction) : base(removeAction) =>
        Subscribe(addAction, Callback);

    public T1? Arg1 { get; private set; }
    public T2? Arg2 { get; private set; }

    void Callback(T1 arg1, T2 arg2)
    {
        // After calls with (1, 2) and (3, 4), Arg1 stays 1 and Arg2 stays 2: the second call finds
        // no subscription.
        if (!Unsubscribe()) return;
        (Arg1, Arg2) = (arg1, arg2);
        Trigger();
    }
}

public sealed class ChoreSignalDelegate<T1, T2, T3> : ChoreSignalDelegateBase<Action<T1, T2, T3>>
{
    public ChoreSignalDelegate(Action<Action<T1, T2, T3>> addAction, Action<Action<T1, T2, T3>> removeAction) : base(removeAction) =>
        Subscribe(addAction, Callback);

    public T1? Arg1 { get; private set; }
    public T2? Arg2 { get; private set; }
    public T3? Arg3 { get; private set; }

    void Callback(T1 arg1, T2 arg2, T3 arg3)
    {
        if (!Unsubscribe()) return;
        (Arg1, Arg2, Arg3) = (arg1, arg2, arg3);
        Trigger();
    }
}

/// <summary>Manages the subscription to a callback, whatever parameters that has.</summary>
public abstract class ChoreSignalDelegateBase<TCallback>(Action<TCallback> removeAction) : ChoreSignal(isSharable: true) where TCallback : Delegate
{
    TCallback? subscribed;

    public override void Cancel()
    {
        // Goes first, so that a callback caused by a woken chore cannot fill in arguments of a
        // cancelled signal.
        Unsubscribe();
        base.Cancel();
    }

    private protected void Subscribe(Action<TCallback> addAction, TCallback callback)
    {
        // Set before addAction runs; otherwise a callback made during it would find no
        // subscription and be ignored.
        subscribed = callback;
        addAction(callback);
    }

    /// <summary>Ends the subscription; false when it has ended already.</summary>
    private protected bool Unsubscribe()
    {
        if (subscribed == null) return false;
        removeAction(subscribed);
        subscribed = null;
        return true;
    }
}
