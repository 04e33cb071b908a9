using System.Reflection;

namespace Engine;

public enum LineKind { Error, Assertion, Warning, Log, Exception }

/// <summary>Takes every line that the program writes, prints it, and hands it on to the log. Safe on any thread.</summary>
public static class EngineConsole
{
    /// <summary>Raised at once for each new line, on the thread that wrote it, with its text, stack trace and kind.</summary>
    public static event Action<string, string, LineKind>? LineWritten;

    /// <summary>Raised for every line that is printed, those of the logger too, for plays and tests that allow no complaint.</summary>
    public static event Action<LineKind, string>? Printed;

    /// <summary>Whether the terminal shows every line, not only warnings and errors. Listeners and the log always get all.</summary>
    internal static bool IsVerbose { get; set; }

    public static void Info(string text) => Write(LineKind.Log, text, "");
    public static void Warning(string text) => Write(LineKind.Warning, text, "");
    public static void Error(string text) => Write(LineKind.Error, text, "");

    /// <summary>Writes an exception. For one thrown inside a call by reflection, that is the cause and not the failed call.</summary>
    public static void Exception(Exception exception)
    {
        while (exception is TargetInvocationException or TypeInitializationException && exception.InnerException is { } cause) exception = cause;
        Write(LineKind.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "");
    }

    /// <summary>Prints a line without raising <see cref="LineWritten"/>, for a logger that already has the line.</summary>
    public static void Print(LineKind kind, string text)
    {
        if (IsVerbose || kind != LineKind.Log) Show(kind is LineKind.Log or LineKind.Warning ? Console.Out : Console.Error, text);
        Printed?.Invoke(kind, text);
    }

    static void Show(TextWriter terminal, string text)
    {
        try
        {
            terminal.WriteLine(text);
        }
        catch (IOException)
        {
            // The terminal was closed. The log still gets every line.
            Console.SetOut(TextWriter.Null);
            Console.SetError(TextWriter.Null);
        }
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
            // A log that fails must not end the code that writes to it.
            Print(LineKind.Exception, exception.ToString());
        }
    }
}
