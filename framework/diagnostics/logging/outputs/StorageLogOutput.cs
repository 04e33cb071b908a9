namespace Quorin;

/// <summary>Keeps the latest log lines in memory, so that they can be shown.</summary>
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

    /// <summary>The latest lines. Any thread may add one, so lock this object while reading it.</summary>
    public Lines<Entry> Entries { get; } = new(capacity);

    /// <summary>Has no effect: all lines are kept.</summary>
    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; }

    /// <summary>Adds this output to the logger, or returns the existing one, which then keeps its capacity.</summary>
    public static StorageLogOutput Register(int capacity) =>
        GameSystem.Logger.FindOutput<StorageLogOutput>() ?? GameSystem.Logger.AddOutput(new StorageLogOutput(capacity));

    /// <summary>A copy of the present lines, oldest first.</summary>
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
