namespace Quorin;

/// <summary>Keeps messages from other threads until the next pass of a loop.</summary>
public class MessageBridgeQueue
{
    readonly Lock lockObj = new();
    readonly List<Entry> pool = [];
    List<Entry> entries = [];
    List<Entry> lastFrameEntries = [];
    AutoResetEvent? messageQueued;
    bool isEventSignaled;

    // True when the loop has ended and no more messages are taken.
    bool isClosed;

    public int Count
    {
        get { lock (lockObj) return entries.Count; }
    }

    public void EnqueueDispatch(object? receiver, MessageCore message, object? filter) =>
        Enqueue(link: null, DispatchKind.Dispatch, receiver, message, filter, null);

    public void EnqueueRequest(RequestBase request, object? replyAs, object? filter) =>
        Enqueue(link: null, DispatchKind.Request, null, request, filter, replyAs);

    public void EnqueueReply(RequestBase request) => Enqueue(link: null, DispatchKind.Reply, null, request, null, null);

    /// <summary>Sets the event that wakes the loop when a message arrives; null for none.</summary>
    public void SetQueueEvent(AutoResetEvent? queued)
    {
        lock (lockObj)
        {
            messageQueued = queued;
            isEventSignaled = false;
        }
    }

    /// <summary>Lets the loop's own thread sleep until a message arrives. Does not wait when there is no event.</summary>
    public void WaitQueueEvent(int milliseconds)
    {
        messageQueued?.WaitOne(milliseconds);
        lock (lockObj) isEventSignaled = false;
    }

    /// <summary>Wakes the loop. Many messages in a row do that only once.</summary>
    public void Signal()
    {
        lock (lockObj)
        {
            if (messageQueued == null || isEventSignaled) return;
            isEventSignaled = true;
            messageQueued.Set();
        }
    }

    /// <summary>Queues a message of a link; false when the loop has ended.</summary>
    internal bool EnqueueLinked(MessageBridge.Link link, DispatchKind kind, MessageCore message, object? filter, object? replyAs) =>
        Enqueue(link, kind, null, message, filter, replyAs);

    internal void Open()
    {
        Clear();
        lock (lockObj) isClosed = false;
    }

    /// <summary>Returns the messages that are still waiting, and takes no more.</summary>
    internal Entry[] Close()
    {
        lock (lockObj)
        {
            isClosed = true;
            Entry[] waiting = [.. entries];
            Clear();
            return waiting;
        }
    }

    /// <summary>Returns all messages since the last call. For the loop's own thread; call <see cref="EndDequeue"/> afterwards.</summary>
    internal List<Entry> BeginDequeue()
    {
        lock (lockObj) (entries, lastFrameEntries) = (lastFrameEntries, entries);
        return lastFrameEntries;
    }

    internal void EndDequeue()
    {
        if (lastFrameEntries.Count == 0) return;
        foreach (var entry in lastFrameEntries) entry.Reset();
        lock (lockObj) pool.AddRange(lastFrameEntries);
        lastFrameEntries.Clear();
    }

    /// <summary>Drops all waiting messages.</summary>
    public void Clear()
    {
        lock (lockObj)
        {
            pool.Clear();
            entries.Clear();
            lastFrameEntries.Clear();
        }
    }

    bool Enqueue(MessageBridge.Link? link, DispatchKind kind, object? receiver, MessageCore message, object? filter, object? replyAs)
    {
        lock (lockObj)
        {
            if (isClosed) return false;
            var entry = pool.Count > 0 ? pool[^1] : new Entry();
            if (pool.Count > 0) pool.RemoveAt(pool.Count - 1);
            entry.Set(link, kind, receiver, message, filter, replyAs);
            entries.Add(entry);
            if (messageQueued != null) Signal();
            return true;
        }
    }

    internal sealed class Entry
    {
        LifeStamp receiverLife;
        LifeStamp filterLife;
        LifeStamp replyAsLife;

        public MessageBridge.Link? Link { get; private set; }
        public DispatchKind Kind { get; private set; }
        public object? Receiver { get; private set; }
        public MessageCore Message { get; private set; } = null!;
        public object? Filter { get; private set; }
        public object? ReplyAs { get; private set; }

        /// <summary>True when an object that the message was meant for has been cleaned up since.</summary>
        public bool IsLate => receiverLife.IsOver || filterLife.IsOver || replyAsLife.IsOver;

        public void Set(MessageBridge.Link? link, DispatchKind kind, object? receiver, MessageCore message, object? filter, object? replyAs)
        {
            (Link, Kind, Receiver, Message, Filter, ReplyAs) = (link, kind, receiver, message, filter, replyAs);
            (receiverLife, filterLife, replyAsLife) = (new(receiver), new(filter), new(replyAs));
        }

        public void Reset() => Set(null, default, null, null!, null, null);
    }
}
