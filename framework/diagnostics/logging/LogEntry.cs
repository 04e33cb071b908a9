namespace Quorin;

/// <summary>One log line. The logger reuses its entries: an output copies what it keeps.</summary>
public class LogEntry
{
    public LogKind Kind;
    public LogLevel Level;
    public LogSource Source;
    public DateTime Timestamp;
    public string Channel = "";
    public string Message = "";
    public string? Stacktrace;
}
