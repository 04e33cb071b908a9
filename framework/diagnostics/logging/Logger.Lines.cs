namespace Quorin;

// Writes lines. With arguments, the text is a format such as "{0} of {1}". Two texts alone are a channel and its line.
public partial class Logger
{
    public void Info(string log, params ReadOnlySpan<object?> args) => Write(LogKind.Info, null, log, args);
    public void Info(string channel, string log, params ReadOnlySpan<object?> args) => Write(LogKind.Info, channel, log, args);

    public void Warning(string log, params ReadOnlySpan<object?> args) => Write(LogKind.Warning, null, log, args);
    public void Warning(string channel, string log, params ReadOnlySpan<object?> args) => Write(LogKind.Warning, channel, log, args);

    public void Error(string log, params ReadOnlySpan<object?> args) => Write(LogKind.Error, null, log, args);
    public void Error(string channel, string log, params ReadOnlySpan<object?> args) => Write(LogKind.Error, channel, log, args);

    /// <summary>Writes a line that is never filtered out.</summary>
    public void Important(string log, params ReadOnlySpan<object?> args) => Write(LogKind.Important, null, log, args);
    public void Important(string channel, string log, params ReadOnlySpan<object?> args) => Write(LogKind.Important, channel, log, args);

    /// <summary>Writes a line that is never filtered out, without time, kind and channel.</summary>
    public void Raw(string log, params ReadOnlySpan<object?> args) => Write(LogKind.Raw, null, log, args);
    public void Raw(string channel, string log, params ReadOnlySpan<object?> args) => Write(LogKind.Raw, channel, log, args);

    public void Exception(Exception e) => Exception(null, e);
    public void Exception(string? channel, Exception e) =>
        Log(LogSource.LogSystem, LogKind.Exception, channel, e.GetType().Name + ": " + e.Message, e.StackTrace);

    void Write(LogKind kind, string? channel, string log, ReadOnlySpan<object?> args) =>
        Log(LogSource.LogSystem, kind, channel, args.Length == 0 ? log : string.Format(log, args), null);
}
