/*
 * Prints the logger's entries on the engine's console, dropping those that came from it, which
 * would otherwise appear there twice.
 */
namespace Quorin;

/// <summary>Passes log lines to the engine's console, except for those that came from there.</summary>
public class EngineLogOutput : Logger.IOutput
{
    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new SimpleLogFormatter();

    public static EngineLogOutput Register() => Backbone.Logger.FindOrAddOutput<EngineLogOutput>();

    public void Log(LogEntry entry)
    {
        // An entry exactly at OutputLevel still passes; only lower ones are dropped.
        if (entry.Source == LogSource.Engine || entry.Level < OutputLevel) return;
        var kind = entry.Kind switch
        {
            LogKind.Error or LogKind.Exception => LineKind.Error,
            LogKind.Warning => LineKind.Warning,
            _ => LineKind.Log,
        };
        // Without a formatter, the bare message is printed.
        EngineConsole.Print(kind, Formatter?.Print(entry) ?? entry.Message);
    }

    public void Cleanup() { }
}
