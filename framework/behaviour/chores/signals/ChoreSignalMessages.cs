namespace Quorin;

/// <summary>Triggers at the first of several kinds of messages, or after a time-out. The chore goes on inside the dispatch.</summary>
public class ChoreSignalMessages : ChoreSignal
{
    readonly Dispatcher dispatcher = Cord.GetCurrentDispatcher();
    readonly List<Entry> entries = new(1);
    readonly Action<MessageCore> handler;

    public ChoreSignalMessages() => handler = Handler;

    /// <summary>The message that came; null after a cancel, or when a request or query came.</summary>
    public MessageBase? Message => Received as MessageBase;

    /// <summary>What came: a message, a request or a query.</summary>
    internal MessageCore? Received { get; private set; }

    public bool IsExpired => Message is Expired;

    /// <summary>The message that a signal sends to itself when its time is up.</summary>
    public sealed class Expired : MessageBase;

    public void Kind<T>(object? filter = null, HandlerPriority priority = HandlerPriority.Default) where T : MessageCore => Kind<T>(filter, (int)priority);

    public void Kind<T>(object? filter, int priority) where T : MessageCore
    {
        var desc = HandlerDesc.From(priority, once: true);
        entries.Add(new(typeof(T), filter, desc));
        dispatcher.Register(typeof(T), handler, filter, desc);
    }

    public void Expire(float seconds)
    {
        if (entries.Exists(entry => entry.Type == typeof(Expired)))
        {
            EngineConsole.Error("ChoreSignalMessages.Expire(): DO NOT Call Expire() twice");
            return;
        }
        Kind<Expired>(this);
        Cord.GetCurrentDelayedQueue().EnqueueDispatch(seconds, null, new Expired(), this);
    }

    /// <summary>The message that came, or null if it was of another kind.</summary>
    public T? GetMessage<T>() where T : MessageBase => Message as T;

    public override void Cancel()
    {
        UnregisterAll(null);
        base.Cancel();
    }

    void Handler(MessageCore msg)
    {
        UnregisterAll(msg.GetType());
        Received = msg;
        Trigger();
    }

    /// <summary>Unregisters all handlers; the one that received a message is gone already.</summary>
    void UnregisterAll(Type? received)
    {
        foreach (var entry in entries)
            if (!dispatcher.Unregister(entry.Type, handler, entry.Filter, entry.Desc) && entry.Type != received)
                EngineConsole.Error("ChoreSignalMessages.UnregisterAll(): Fail to unregister: " + entry.Type.Name);
        entries.Clear();
    }

    readonly record struct Entry(Type Type, object? Filter, HandlerDesc Desc);
}

public sealed class ChoreSignalMessage<T> : ChoreSignalMessages where T : MessageBase
{
    /// <summary>The message that came. If it is from a button or other control, read it before the next yield.</summary>
    public new T Message => GetMessage<T>()!;
}

public sealed class ChoreSignalMessages<T1, T2> : ChoreSignalMessages where T1 : MessageBase where T2 : MessageBase
{
    public T1? Message1 => GetMessage<T1>();
    public T2? Message2 => GetMessage<T2>();
}

public sealed class ChoreSignalMessages<T1, T2, T3> : ChoreSignalMessages where T1 : MessageBase where T2 : MessageBase where T3 : MessageBase
{
    public T1? Message1 => GetMessage<T1>();
    public T2? Message2 => GetMessage<T2>();
    public T3? Message3 => GetMessage<T3>();
}
