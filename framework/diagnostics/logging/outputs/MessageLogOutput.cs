namespace Quorin;

/// <summary>Sends each line as a message. Lines that its handlers cause are left out.</summary>
public class MessageLogOutput : Logger.IOutput
{
    readonly Log logMsg = new();
    bool isDispatching;

    [Serializable]
    public class Log : MessageBase
    {
        public LogSource Source;
        public LogLevel Level;
        public DateTime Timestamp;
        public string Channel = "";
        public string Message = "";
        public string? StackTrace;
    }

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; }

    public static MessageLogOutput Register() => GameSystem.Logger.FindOrAddOutput<MessageLogOutput>();

    /// <summary>The calls that led here, from the caller of the engine's console on; all of them when that is not among them.</summary>
    public static string GetStackTrace()
    {
        var trace = Environment.StackTrace;
        var start = trace.LastIndexOf($"at {typeof(EngineConsole).FullName}.", StringComparison.Ordinal);
        var end = start < 0 ? -1 : trace.IndexOf('\n', start);
        return end < 0 || end == trace.Length - 1 ? trace : trace[(end + 1)..];
    }

    void Logger.IOutput.Log(LogEntry entry)
    {
        if (entry.Level < OutputLevel) return;
        var line = StorageLogOutput.Entry.From(entry);
        if (GameSystem.IsMainThread) Send(line);
        // The dispatcher belongs to the main thread.
        else DPC.Reserve(0, () => Send(line));
    }

    public void Cleanup() { }

    void Send(in StorageLogOutput.Entry entry)
    {
        if (isDispatching) return;
        (logMsg.Source, logMsg.Level, logMsg.Timestamp) = (entry.Source, entry.Level, entry.Timestamp);
        (logMsg.Channel, logMsg.Message, logMsg.StackTrace) = (entry.Channel, entry.Message, entry.Stacktrace);
        isDispatching = true;
        try
        {
            GameSystem.Dispatch(logMsg);
        }
        finally
        {
            isDispatching = false;
        }
    }
}
