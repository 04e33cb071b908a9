using System.Reflection;

namespace Engine;

public enum LineKind { Error, Assertion, Warning, Log, Exception }

/// <summary>Where every line that the program says goes first. Any thread.</summary>
public static class EngineConsole
{
    /// <summary>Text, stack trace and kind of a line, raised at once on the thread that wrote it.</summary>
    public static event Action<string, string, LineKind>? LineWritten;

    /// <summary>Every line that reaches the console, the logger's own too: for plays and tests that allow no complaint.</summary>
    public static event Action<LineKind, string>? Printed;

    /// <summary>The terminal shows every line, not only warnings and errors. Listeners and the log get all of them either way.</summary>
    internal static bool IsVerbose { get; set; }

    public static void Info(string text) => Write(LineKind.Log, text, "");
    public static void Warning(string text) => Write(LineKind.Warning, text, "");
    public static void Error(string text) => Write(LineKind.Error, text, "");

    /// <summary>What failed inside a call by reflection is named itself, not the call.</summary>
    public static void Exception(Exception exception)
    {
        while (exception is TargetInvocationException or TypeInitializationException && exception.InnerException is { } cause) exception = cause;
        Write(LineKind.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "");
    }

    /// <summary>Prints without raising <see cref="LineWritten"/>: for a logger that already has the line.</summary>
    public static void Print(LineKind kind, string text)
    {
        if (IsVerbose || kind != LineKind.Log) (kind is LineKind.Log or LineKind.Warning ? Console.Out : Console.Error).WriteLine(text);
        Printed?.Invoke(kind, text);
    }

    static void Write(LineKind kind, string text, string stackTrace)
    {
        Print(kind, stackTrace.Length == 0 ? text : text + Environment.NewLine + stackTrace);
        try
        {
            LineWritten?.Invoke(text, stackTrace, kind);
        }
        catch (Exception exception)
        {
            // A log that fails must not end those who write to it.
            Print(LineKind.Exception, exception.ToString());
        }
    }
}
