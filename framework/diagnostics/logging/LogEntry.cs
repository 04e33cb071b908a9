namespace Quorin;

/// <summary>One line of the log. The logger reuses these objects, so an output must copy what it wants to keep.</summary>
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
