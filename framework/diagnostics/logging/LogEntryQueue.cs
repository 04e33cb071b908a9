namespace Quorin;

/// <summary>Copies of lines that wait for an output that is slow. Any thread may add; when too many wait, the oldest are lost.</summary>
public class LogEntryQueue(int capacity = LogEntryQueue.DEFAULT_CAPACITY)
{
    public const int DEFAULT_CAPACITY = 10, MOST_ENTRIES = 1000;

    readonly Queue<StorageLogOutput.Entry> queue = new(capacity);
    readonly LogEntry taken = new();

    public int Count
    {
        get
        {
            lock (queue) return queue.Count;
        }
    }

    public static void Copy(LogEntry from, LogEntry to) => StorageLogOutput.Entry.From(from).CopyTo(to);

    public void Enqueue(LogEntry source) => Enqueue(StorageLogOutput.Entry.From(source));

    public void Enqueue(in StorageLogOutput.Entry entry)
    {
        lock (queue)
        {
            if (queue.Count == MOST_ENTRIES) queue.Dequeue();
            queue.Enqueue(entry);
        }
    }

    /// <summary>The oldest line, for one reader; it is valid until the next one is taken.</summary>
    public LogEntry Dequeue()
    {
        lock (queue) queue.Dequeue().CopyTo(taken);
        return taken;
    }

    public void Clear()
    {
        lock (queue) queue.Clear();
    }
}
