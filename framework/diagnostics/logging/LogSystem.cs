namespace Quorin;

/// <summary>Log lines of the framework itself.</summary>
public static class LogSystem
{
    public static void Info(string log) => Write(LogKind.Info, log);
    public static void Warning(string log) => Write(LogKind.Warning, log);
    public static void Error(string log) => Write(LogKind.Error, log);
    public static void Exception(Exception e) =>
        Backbone.Logger.Log(LogSource.LogSystem, LogKind.Exception, null, e.GetType().Name + ": " + e.Message, e.StackTrace);

    static void Write(LogKind kind, string log) => Backbone.Logger.Log(LogSource.LogSystem, kind, null, log, null);
}
