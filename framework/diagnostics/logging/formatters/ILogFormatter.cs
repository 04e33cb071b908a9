namespace Quorin;

/// <summary>Turns a log line into the text that an output writes. All switches start off; a raw line is always its message alone.</summary>
public interface ILogFormatter
{
    bool PrintLevel { get; set; }
    bool PrintTimestamp { get; set; }
    bool PrintChannel { get; set; }
    bool PrintStacktrace { get; set; }
    bool PrintStacktraceOnException { get; set; }
    string Print(LogEntry entry);
}
