namespace Quorin;

/// <summary>Writes to the log. For the framework and the game.</summary>
public static class LogSystem
{
    public static void Info(string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Info(log, args);
    public static void Info(string channel, string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Info(channel, log, args);

    public static void Warning(string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Warning(log, args);
    public static void Warning(string channel, string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Warning(channel, log, args);

    public static void Error(string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Error(log, args);
    public static void Error(string channel, string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Error(channel, log, args);

    public static void Important(string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Important(log, args);
    public static void Important(string channel, string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Important(channel, log, args);

    public static void Raw(string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Raw(log, args);
    public static void Raw(string channel, string log, params ReadOnlySpan<object?> args) => Backbone.Logger.Raw(channel, log, args);

    public static void Exception(Exception e) => Backbone.Logger.Exception(e);
    public static void Exception(string channel, Exception e) => Backbone.Logger.Exception(channel, e);
}
