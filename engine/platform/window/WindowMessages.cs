using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>What the window library has to say goes to the console as plain lines, warnings and above only.</summary>
internal sealed unsafe class WindowMessages : IDisposable
{
    static WindowMessages? collector;

    readonly StringBuilder text = new();

    /// <summary>What was said since, a line each.</summary>
    public string Text => text.ToString().TrimEnd();

    public static void Attach()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    /// <summary>Until it is disposed, messages are kept here instead.</summary>
    /// <param name="withChatter">Also what is less than a warning.</param>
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

    /// <summary>The library would go on without its window and crash, and no exception can pass through it.</summary>
    static void GiveUp()
    {
        EngineConsole.Error(WindowBackEnd.NoWindow);
        Environment.Exit(1);
    }
}
