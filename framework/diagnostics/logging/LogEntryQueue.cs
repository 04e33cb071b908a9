namespace Quorin;

/// <summary>Keeps copies of lines for a slow output. Any thread may add lines. If too many are waiting, the oldest ones are lost.</summary>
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

    /// <summary>Takes the oldest line. The result is overwritten by the next call, so there can be only one reader.</summary>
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
