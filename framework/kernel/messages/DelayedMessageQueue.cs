/*
 * Keeps messages until they are due and then hands them to a dispatcher as notifications, requests
 * or replies. Each Enqueue call fills a pooled entry and puts it into one of two priority queues:
 * delays are measured on the startup clock, dates on the local clock. DispatchAll moves what is
 * due from both into one list, sends it in order and returns the entries to the pool. Nothing is
 * locked, so queuing, cancelling and sending must all happen on one thread.
 */
using DueQueue = System.Collections.Generic.PriorityQueue<Quorin.DelayedMessageQueue.Entry, (double Due, long Number)>;

namespace Quorin;

/// <summary>
/// Holds messages that are to be sent later. Delays in seconds follow a clock that nobody can change; only dates follow the device's clock.
/// Messages for the same time are sent in the order in which they were queued.
/// </summary>
public sealed class DelayedMessageQueue
{
    /// <summary>
    /// Ordered by due time, then by number, because a PriorityQueue alone doesn't keep equal
    /// priorities in the order in which they were added.
    /// </summary>
    readonly DueQueue delayed = new();
    readonly DueQueue dated = new();
    readonly List<Entry> dueEntries = [];
    readonly List<Entry> pool = [];
    long lastNumber;

    public void EnqueueDispatch(float delay, object? receiver, MessageCore message, object? filter) =>
        After(delay, Spawn(DispatchKind.Dispatch, message).WithReceiver(receiver).WithFilter(filter));

    public void EnqueueDispatch(DateTime targetTime, object? receiver, MessageCore message, object? filter) =>
        At(targetTime, Spawn(DispatchKind.Dispatch, message).WithReceiver(receiver).WithFilter(filter));

    public void EnqueueRequest(float delay, RequestBase request, object? replyAs, object? filter) =>
        After(delay, Spawn(DispatchKind.Request, request).WithReplyAs(replyAs).WithFilter(filter));

    public void EnqueueRequest(DateTime targetTime, RequestBase request, object? replyAs, object? filter) =>
        At(targetTime, Spawn(DispatchKind.Request, request).WithReplyAs(replyAs).WithFilter(filter));

    public void EnqueueRequestWithHandler(float delay, RequestBase request, Delegate? replyHandler, object? filter) =>
        After(delay, Spawn(DispatchKind.Request, request).WithReplyHandler(replyHandler).WithFilter(filter));

    public void EnqueueRequestWithHandler(DateTime targetTime, RequestBase request, Delegate? replyHandler, object? filter) =>
        At(targetTime, Spawn(DispatchKind.Request, request).WithReplyHandler(replyHandler).WithFilter(filter));

    /// <summary>
    /// A reply carries no receiver, filter or requester here, so only Cancel makes its entry late.
    /// </summary>
    public void EnqueueReply(float delay, RequestBase request) => After(delay, Spawn(DispatchKind.Reply, request));
    public void EnqueueReply(DateTime targetTime, RequestBase request) => At(targetTime, Spawn(DispatchKind.Reply, request));

    /// <summary>Cancels everything that is queued for this message object.</summary>
    public void Cancel(MessageCore message)
    {
        // A cancelled entry stays in its queue without a message, is skipped when due and then
        // goes back to the pool. The due list is searched too, so a handler can still cancel a
        // message that would follow in the same pass.
        foreach (var (entry, _) in delayed.UnorderedItems) entry.CancelIf(message);
        foreach (var (entry, _) in dated.UnorderedItems) entry.CancelIf(message);
        foreach (var entry in dueEntries) entry.CancelIf(message);
    }

    /// <summary>Sends all messages that are due. What their handlers queue waits for the next pass, however short its delay.</summary>
    public void DispatchAll(Dispatcher dispatcher)
    {
        TakeDue(delayed, Time.SinceStartup);
        var delayedCount = dueEntries.Count;
        if (dated.Count > 0) TakeDue(dated, Seconds(Time.LocalNow));
        // Times of the two clocks can't be compared, but lateness can. Each queue yields its most
        // overdue entry first, so sorting is needed only when both have given something.
        if (delayedCount > 0 && dueEntries.Count > delayedCount) dueEntries.Sort(Entry.CompareLateness);

        // An index is used because a handler may call Clear, which empties this list in mid-loop;
        // the loop then just ends.
        for (var i = 0; i < dueEntries.Count; i++)
        {
            var entry = dueEntries[i];
            // Checked right before sending, since an earlier handler in this pass may have
            // cancelled the message or cleaned up its receiver.
            if (!entry.IsLate) entry.Dispatch(dispatcher);
            entry.Reset();
            pool.Add(entry);
        }
        dueEntries.Clear();
    }

    public void Clear()
    {
        delayed.Clear();
        dated.Clear();
        dueEntries.Clear();
    }

    /// <summary>
    /// The result is compared with that of Time.LocalNow, so a target must be in local time: its
    /// DateTimeKind isn't looked at. 15,000,000 ticks give 1.5.
    /// </summary>
    static double Seconds(DateTime time) => (double)time.Ticks / TimeSpan.TicksPerSecond;

    void After(float delay, Entry entry) => delayed.Enqueue(entry, ((double)Time.SinceStartup + delay, entry.Number));

    void At(DateTime targetTime, Entry entry) => dated.Enqueue(entry, (Seconds(targetTime), entry.Number));

    void TakeDue(DueQueue queue, double now)
    {
        while (queue.TryPeek(out var entry, out var priority) && priority.Due <= now)
        {
            queue.Dequeue();
            entry.Lateness = now - priority.Due;
            dueEntries.Add(entry);
        }
    }

    Entry Spawn(DispatchKind kind, MessageCore message)
    {
        var entry = pool.Count > 0 ? pool[^1] : new Entry();
        if (pool.Count > 0) pool.RemoveAt(pool.Count - 1);
        return entry.Begin(kind, message, ++lastNumber);
    }

    internal sealed class Entry
    {
        /// <summary>
        /// The most overdue comes first: entries that are 0.5 and 0.2 seconds late go in that
        /// order. Equal lateness falls back to the number, as List.Sort isn't stable.
        /// </summary>
        public static readonly Comparison<Entry> CompareLateness =
            (a, b) => a.Lateness != b.Lateness ? b.Lateness.CompareTo(a.Lateness) : a.Number.CompareTo(b.Number);

        DispatchKind kind;
        MessageCore? message;
        object? receiver;
        object? filter;
        object? replyAs;
        Delegate? replyHandler;
        LifeStamp receiverLife;
        LifeStamp filterLife;
        /// <summary>
        /// Follows either the replyAs object or the owner of the reply handler; an entry is queued
        /// with at most one of them.
        /// </summary>
        LifeStamp requesterLife;

        public long Number { get; private set; }
        public double Lateness { get; set; }

        /// <summary>True when the message was cancelled, or when an object that it was meant for has been cleaned up since.</summary>
        public bool IsLate => message == null || receiverLife.IsOver || filterLife.IsOver || requesterLife.IsOver;

        public Entry Begin(DispatchKind kind, MessageCore message, long number)
        {
            (this.kind, this.message, Number) = (kind, message, number);
            return this;
        }

        public Entry WithReceiver(object? receiver)
        {
            this.receiver = receiver;
            receiverLife = new LifeStamp(receiver);
            return this;
        }

        public Entry WithFilter(object? filter)
        {
            this.filter = filter;
            filterLife = new LifeStamp(filter);
            return this;
        }

        public Entry WithReplyAs(object? replyAs)
        {
            this.replyAs = replyAs;
            requesterLife = new LifeStamp(replyAs);
            return this;
        }

        public Entry WithReplyHandler(Delegate? replyHandler)
        {
            this.replyHandler = replyHandler;
            // A lambda's target may be a closure, which has no life number, so the object behind
            // it is watched.
            requesterLife = new LifeStamp(replyHandler == null ? null : LifeStamp.OwnerOf(replyHandler));
            return this;
        }

        public void Dispatch(Dispatcher dispatcher)
        {
            // A request that was queued with a null handler ends in the last branch, with a null
            // replyAs.
            if (kind == DispatchKind.Dispatch) dispatcher.Dispatch(receiver, message!, filter);
            else if (kind == DispatchKind.Reply) dispatcher.Reply((RequestBase)message!);
            else if (replyHandler != null) dispatcher.RequestWithHandler((RequestBase)message!, replyHandler, filter);
            else dispatcher.Request((RequestBase)message!, replyAs, filter);
        }

        public void CancelIf(MessageCore cancelled)
        {
            if (ReferenceEquals(message, cancelled)) message = null;
        }

        /// <summary>
        /// Must clear everything, because Begin sets only kind, message and number. Passing null
        /// also renews the life stamps, so an old one can't make the entry late in its next use.
        /// </summary>
        public void Reset()
        {
            message = null;
            replyHandler = null;
            WithReceiver(null).WithFilter(null).WithReplyAs(null);
        }
    }
}
