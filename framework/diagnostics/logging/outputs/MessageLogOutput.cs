namespace Quorin;

/// <summary>Sends each line as a message. Lines that its handlers cause are left out.</summary>
public class MessageLogOutput : Logger.IOutput
{
    readonly Log logMsg = new();
    readonly int mainThread = Environment.CurrentManagedThreadId;
    bool isDispatching;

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

    /// <summary>On the main thread.</summary>
    public static MessageLogOutput Register() => GameSystem.Logger.FindOrAddOutput<MessageLogOutput>();

    void Logger.IOutput.Log(LogEntry entry)
    {
        if (entry.Level < OutputLevel) return;
        if (Environment.CurrentManagedThreadId != mainThread)
        {
            // The dispatcher belongs to the main thread.
            GameSystem.Queue.EnqueueDispatch(null, Fill(new(), entry), null);
            return;
        }
        if (isDispatching) return;
        isDispatching = true;
        try
        {
            GameSystem.Dispatch(Fill(logMsg, entry));
        }
        finally
        {
            isDispatching = false;
        }
    }

    public void Cleanup() { }

    static Log Fill(Log message, LogEntry entry)
    {
        (message.Source, message.Level, message.Timestamp) = (entry.Source, entry.Level, entry.Timestamp);
        (message.Channel, message.Message, message.StackTrace) = (entry.Channel, entry.Message, entry.Stacktrace);
        return message;
    }
}
