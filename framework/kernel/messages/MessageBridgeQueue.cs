/*
 * Collects messages from any thread for a single reading thread. Enqueue adds to one list under
 * the lock; BeginDequeue swaps it with a second, empty one, so that the reader can work through
 * its list without holding the lock while new messages go into the other. EndDequeue must follow,
 * to return the entries to the pool and empty the list for the next swap.
 */
namespace Quorin;

/// <summary>The way into a loop from other threads: messages wait here for the loop's next pass.</summary>
public class MessageBridgeQueue
{
    readonly Lock lockObj = new();
    readonly List<Entry> pool = [];
    List<Entry> entries = [];
    List<Entry> lastFrameEntries = [];

    /// <summary>
    /// Leaves out the entries that BeginDequeue has already handed over.
    /// </summary>
    public int Count
    {
        get { lock (lockObj) return entries.Count; }
    }

    public void EnqueueDispatch(object? receiver, MessageCore message, object? filter) =>
        Enqueue(DispatchKind.Dispatch, receiver, message, filter, null);

    public void EnqueueRequest(RequestBase request, object? replyAs, object? filter) =>
        Enqueue(DispatchKind.Request, null, request, filter, replyAs);

    public void EnqueueReply(RequestBase request) => Enqueue(DispatchKind.Reply, null, request, null, null);

    /// <summary>Everything that came in since the last call. The loop's own thread only; <see cref="EndDequeue"/> follows.</summary>
    internal List<Entry> BeginDequeue()
    {
        lock (lockObj) (entries, lastFrameEntries) = (lastFrameEntries, entries);
        return lastFrameEntries;
    }

    internal void EndDequeue()
    {
        if (lastFrameEntries.Count == 0) return;
        // Blanked before they enter the pool, so that it keeps no messages alive and Enqueue can
        // take an entry as soon as the lock is free.
        foreach (var entry in lastFrameEntries) entry.Reset();
        lock (lockObj) pool.AddRange(lastFrameEntries);
        lastFrameEntries.Clear();
    }

    /// <summary>Drops what waits.</summary>
    public void Clear()
    {
        lock (lockObj)
        {
            pool.Clear();
            entries.Clear();
            lastFrameEntries.Clear();
        }
    }

    void Enqueue(DispatchKind kind, object? receiver, MessageCore message, object? filter, object? replyAs)
    {
        lock (lockObj)
        {
            var entry = pool.Count > 0 ? pool[^1] : new Entry();
            if (pool.Count > 0) pool.RemoveAt(pool.Count - 1);
            entry.Set(kind, receiver, message, filter, replyAs);
            entries.Add(entry);
        }
    }

    internal sealed class Entry
    {
        /// <summary>
        /// The stamps are taken in Set, when the message is queued: a clean-up between then and the
        /// pass makes the entry late. Null and objects that aren't ILiving never do.
        /// </summary>
        LifeStamp receiverLife;
        LifeStamp filterLife;
        LifeStamp replyAsLife;

        public DispatchKind Kind { get; private set; }
        public object? Receiver { get; private set; }
        public MessageCore Message { get; private set; } = null!;
        public object? Filter { get; private set; }
        public object? ReplyAs { get; private set; }

        /// <summary>One of those it was meant for has been cleaned up since.</summary>
        public bool IsLate => receiverLife.IsOver || filterLife.IsOver || replyAsLife.IsOver;

        public void Set(DispatchKind kind, object? receiver, MessageCore message, object? filter, object? replyAs)
        {
            (Kind, Receiver, Message, Filter, ReplyAs) = (kind, receiver, message, filter, replyAs);
            (receiverLife, filterLife, replyAsLife) = (new(receiver), new(filter), new(replyAs));
        }

        /// <summary>
        /// Setting nulls also replaces the stamps, which lets go of the objects that they point to.
        /// </summary>
        public void Reset() => Set(default, null, null!, null, null);
    }
}
