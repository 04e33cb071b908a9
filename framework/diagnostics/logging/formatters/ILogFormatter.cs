namespace Quorin;

/// <summary>Turns a log entry into text for an output. All parts are off at first; a raw entry is always only its message.</summary>
public interface ILogFormatter
{
    bool PrintLevel { get; set; }
    bool PrintTimestamp { get; set; }
    bool PrintChannel { get; set; }
    bool PrintStacktrace { get; set; }
    bool PrintStacktraceOnException { get; set; }
    string Print(LogEntry entry);
}
