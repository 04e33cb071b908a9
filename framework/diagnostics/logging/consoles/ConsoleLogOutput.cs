namespace Quorin;

/// <summary>Writes lines to the process's console, with warnings and errors in colour.</summary>
public class ConsoleLogOutput : Logger.IOutput
{
    readonly ConsoleColor defaultFgColor = Console.ForegroundColor, defaultBgColor = Console.BackgroundColor;

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new DefaultLogFormatter { PrintLevel = true, PrintStacktraceOnException = true };

    public void Log(LogEntry entry)
    {
        if (entry.Level < OutputLevel) return;
        var isColored = entry.Kind is LogKind.Warning or LogKind.Error or LogKind.Exception;
        if (isColored) SetColor(entry.Kind == LogKind.Warning ? ConsoleColor.DarkCyan : ConsoleColor.Yellow);
        Console.WriteLine(Formatter?.Print(entry) ?? entry.Message);
        if (isColored) RestoreColor();
    }

    public void SetColor(ConsoleColor fg) => Console.ForegroundColor = fg;

    public void SetColor(ConsoleColor fg, ConsoleColor bg)
    {
        Console.ForegroundColor = fg;
        Console.BackgroundColor = bg;
    }

    public void RestoreColor() => SetColor(defaultFgColor, defaultBgColor);

    public void Cleanup() { }
}
