namespace Quorin;

/// <summary>Writes lines to the process's console, with errors on red. A Windows program without a console gets a window for it.</summary>
public class AuxConsoleLogOutput : Logger.IOutput
{
    const int SCROLL_THRESHOLD = 150;

    readonly bool enabled = Win32.Enabled;
    bool hasOwnWindow;

    public AuxConsoleLogOutput() => CreateConsole();

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new FixedWidthLogFormatter();

    public static AuxConsoleLogOutput Register() => GameSystem.Logger.AddOutput(new AuxConsoleLogOutput());

    /// <summary>Writes an entry line by line. If it has several lines, it is probably a stack trace, and shown as an error.</summary>
    public void Log(LogEntry entry)
    {
        if (!enabled || entry.Level < OutputLevel) return;
        var text = Formatter?.Print(entry) ?? entry.Message;
        var level = text.Contains('\n') ? LogLevel.Error : entry.Level;
        foreach (var line in text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)) OutputOneLine(line, level);
    }

    public void OutputOneLine(string line, LogLevel level)
    {
        if (hasOwnWindow) DropOlderHalf();
        ConsoleEx.PushTextColor(Console.ForegroundColor, level == LogLevel.Error ? ConsoleColor.DarkRed : ConsoleColor.Black);
        Console.Write(line);
        ConsoleEx.PopTextColor();
        Console.WriteLine();
    }

    public void Clear()
    {
        if (enabled && !Console.IsOutputRedirected) Console.Clear();
    }

    public void ShowConsoleWindow() => SetWindow(Win32.SW_SHOW);
    public void HideConsoleWindow() => SetWindow(Win32.SW_HIDE);

    public void CreateConsole()
    {
        if (!enabled || Win32.GetConsoleWindow() != 0 || !Win32.AllocConsole()) return;
        hasOwnWindow = true;
        Console.Title = "Log";
        Console.TreatControlCAsInput = true;
        Console.SetOut(new StreamWriter(Console.OpenStandardOutput(), Console.OutputEncoding) { AutoFlush = true });
    }

    public void DestroyConsole()
    {
        if (hasOwnWindow) Win32.FreeConsole();
        hasOwnWindow = false;
    }

    public void Cleanup() => DestroyConsole();

    void SetWindow(int command)
    {
        if (enabled && Win32.GetConsoleWindow() is not 0 and var window) Win32.ShowWindow(window, command);
    }

    static void DropOlderHalf()
    {
        const int half = SCROLL_THRESHOLD / 2;
        if (!OperatingSystem.IsWindows() || Console.CursorTop < SCROLL_THRESHOLD) return;
        Console.MoveBufferArea(sourceLeft: 0, half, Console.BufferWidth, half, targetLeft: 0, targetTop: 0);
        // The window scrolls to where the cursor is.
        Console.SetCursorPosition(left: 0, Math.Max(half - Console.WindowHeight, 0));
        Console.SetCursorPosition(left: 0, half);
    }
}
