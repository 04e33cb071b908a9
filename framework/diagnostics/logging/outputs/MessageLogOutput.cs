namespace Quorin;

/// <summary>Sends each log line as a message. Lines that are written by the handlers of such a message are not sent.</summary>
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

    /// <summary>The calls that led here, beginning with the one that used the engine's console. If none did, all of them.</summary>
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
        // Only the main thread may use the dispatcher.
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
