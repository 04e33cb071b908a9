namespace Quorin;

/// <summary>Copies of lines that wait for an output that is slow. It has no lock of its own.</summary>
public class LogEntryQueue(int capacity = LogEntryQueue.DEFAULT_CAPACITY)
{
    public const int DEFAULT_CAPACITY = 10;

    readonly Queue<LogEntry> queue = new(capacity);
    readonly Stack<LogEntry> pool = new(capacity);

    public int Count => queue.Count;

    public static void Copy(LogEntry from, LogEntry to) => StorageLogOutput.Entry.From(from).CopyTo(to);

    public void Enqueue(LogEntry source)
    {
        var entry = pool.TryPop(out var spare) ? spare : new();
        Copy(source, entry);
        queue.Enqueue(entry);
    }

    /// <summary>The oldest line; it is valid until the next one is added.</summary>
    public LogEntry Dequeue()
    {
        var entry = queue.Dequeue();
        pool.Push(entry);
        return entry;
    }

    public void Clear()
    {
        while (Count > 0) Dequeue();
    }
}
