namespace Quorin;

/// <summary>Writes lines to the engine's console, except those that came from there.</summary>
public class EngineLogOutput : Logger.IOutput
{
    public LogLevel OutputLevel { get; set; }

    public static EngineLogOutput Register() => Backbone.Logger.FindOrAddOutput<EngineLogOutput>();

    public void Log(LogEntry entry)
    {
        if (entry.Source == LogSource.Engine) return;
        var kind = entry.Kind switch
        {
            LogKind.Error => LineKind.Error,
            LogKind.Exception => LineKind.Exception,
            LogKind.Warning => LineKind.Warning,
            _ => LineKind.Log,
        };
        EngineConsole.Print(kind, entry.Message);
    }

    public void Cleanup() { }
}
