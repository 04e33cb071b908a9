namespace Quorin;

public enum LogKind { Info, Warning, Error, Exception, Important, Raw }

public enum LogLevel { Info, Warning, Error }

/// <summary>Where a line was written: through the engine's console or through the framework.</summary>
public enum LogSource { Engine, LogSystem, D }

public static class LogLevelUtil
{
    /// <summary>The level by which a line is filtered. Important and raw lines count as errors, so that they always pass.</summary>
    public static LogLevel ToLevel(LogKind kind) => kind switch
    {
        LogKind.Warning => LogLevel.Warning,
        LogKind.Error or LogKind.Exception or LogKind.Important or LogKind.Raw => LogLevel.Error,
        _ => LogLevel.Info,
    };

    public static string ToPrefixString(LogKind kind) => kind switch
    {
        LogKind.Info => "[I]",
        LogKind.Warning => "[W]",
        LogKind.Error => "[E]",
        LogKind.Exception => "[Exception]",
        LogKind.Important => "[Im]",
        _ => "",
    };

    public static string ToPrefixString(LogLevel level) => $"[{ToChar(level)}]";

    public static char ToChar(LogLevel level) => level switch
    {
        LogLevel.Error => 'E',
        LogLevel.Warning => 'W',
        _ => 'I',
    };
}
