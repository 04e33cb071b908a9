namespace Quorin;

/// <summary>Writes only the message. The switches have no effect.</summary>
public class SimpleLogFormatter : ILogFormatter
{
    public bool PrintLevel { get; set; }
    public bool PrintTimestamp { get; set; }
    public bool PrintChannel { get; set; }
    public bool PrintStacktrace { get; set; }
    public bool PrintStacktraceOnException { get; set; }

    public string Print(LogEntry entry) => entry.Message;
}
