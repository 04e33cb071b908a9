namespace Quorin;

/// <summary>Keeps the latest lines in memory, for those who show them.</summary>
public class StorageLogOutput(int capacity) : Logger.IOutput
{
    public readonly record struct Entry(LogKind Kind, LogSource Source, LogLevel Level, DateTime Timestamp, string Channel, string Message, string? Stacktrace)
    {
        public static Entry From(LogEntry entry) =>
            new(entry.Kind, entry.Source, entry.Level, entry.Timestamp, entry.Channel, entry.Message, entry.Stacktrace);

        public void CopyTo(LogEntry entry) =>
            (entry.Kind, entry.Source, entry.Level, entry.Timestamp, entry.Channel, entry.Message, entry.Stacktrace) = (Kind, Source, Level, Timestamp, Channel, Message, Stacktrace);
    }

    public int Capacity { get; } = capacity;

    /// <summary>Any thread may add a line: hold <see cref="Entries"/> as a lock while reading.</summary>
    public Lines<Entry> Entries { get; } = new(capacity);

    /// <summary>Everything passes.</summary>
    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; }

    /// <summary>The first registration fixes the capacity.</summary>
    public static StorageLogOutput Register(int capacity) =>
        GameSystem.Logger.FindOutput<StorageLogOutput>() ?? GameSystem.Logger.AddOutput(new StorageLogOutput(capacity));

    /// <summary>The lines as they are now, the oldest first.</summary>
    public Entry[] Copy()
    {
        lock (Entries) return [.. Entries.EveryLines()];
    }

    public void Log(LogEntry entry)
    {
        lock (Entries) Entries.Append(Entry.From(entry));
    }

    public void Cleanup()
    {
        lock (Entries) Entries.Clear();
    }
}
