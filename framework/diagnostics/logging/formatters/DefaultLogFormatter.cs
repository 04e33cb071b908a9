using System.Globalization;
using System.Text;

namespace Quorin;

/// <summary>Writes lines such as "[02:05:09][W][Stage] message". Each part in brackets has a switch.</summary>
public class DefaultLogFormatter : ILogFormatter
{
    readonly StringBuilder builder = new(512);

    public bool PrintLevel { get; set; }
    public bool PrintTimestamp { get; set; }
    public bool PrintChannel { get; set; }
    public bool PrintStacktrace { get; set; }
    public bool PrintStacktraceOnException { get; set; }

    protected virtual string TimePattern => "hh:mm:ss";

    public string Print(LogEntry entry)
    {
        if (entry.Kind == LogKind.Raw) return entry.Message;
        builder.Clear();
        if (PrintTimestamp) builder.Append('[').Append(entry.Timestamp.ToString(TimePattern, CultureInfo.InvariantCulture)).Append(']');
        if (PrintLevel) builder.Append(LogLevelUtil.ToPrefixString(entry.Kind));
        if (PrintChannel) builder.Append('[').Append(ToPrinted(entry.Channel)).Append(']');
        if (builder.Length > 0) builder.Append(' ');
        builder.Append(entry.Message);
        if (PrintStacktrace || PrintStacktraceOnException && entry.Kind == LogKind.Exception) builder.Append('\n').Append(entry.Stacktrace);
        return builder.ToString();
    }

    protected virtual string ToPrinted(string channel) => channel;
}
