using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>Brings the window library's messages to the console as plain lines, from warnings on.</summary>
internal sealed unsafe class WindowMessages : IDisposable
{
    static WindowMessages? collector;

    readonly StringBuilder text = new();

    /// <summary>The messages since the collecting began, one on each line.</summary>
    public string Text => text.ToString().TrimEnd();

    public static void Attach()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    /// <summary>Keeps messages in the result instead of printing them, until it is disposed.</summary>
    /// <param name="withChatter">Whether messages that are less than warnings are collected, too.</param>
    public static WindowMessages Collect(bool withChatter = false)
    {
        if (withChatter) Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        return collector = new();
    }

    public void Dispose()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        collector = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Write(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (collector is not null) collector.text.AppendLine(message);
        else EngineConsole.Info(message);
        if (message.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal)) GiveUp();
    }

    /// <summary>Ends the program. The library would go on without a window and crash, and no exception can pass through it.</summary>
    static void GiveUp()
    {
        EngineConsole.Error(WindowBackEnd.NoWindow);
        Environment.Exit(1);
    }
}
