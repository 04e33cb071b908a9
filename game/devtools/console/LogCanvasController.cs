/*
 * Passes entries of the game's logger on to the console. Log only collects them under a lock, and
 * Update hands them over once per frame. Without the DebugMenu setting no console is created, and
 * Update and the window commands do nothing.
 */
namespace Varnok;

/// <summary>Shows the log on the screen of a developer's game: earlier lines at once, and each new one a frame later.</summary>
public class LogCanvasController : Module, Logger.IOutput
{
    readonly Lock lockObj = new();
    /// <summary>
    /// The two lists change places in every Update: one collects while the other is emptied, so the
    /// lock is held only for the swap.
    /// </summary>
    List<LogData> logs = [], handedOver = [];
    [Managed] SceneNode? consoleInstance;
    LogConsole? consoleManager;
    int testLogCount;

    public readonly record struct LogData(string Message, string? Stacktrace, LogKind Kind);

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; }

    public override void OnRegistered()
    {
        if (!GameSystem.IsConfigOn("DebugMenu")) return;
        consoleInstance = TemplatePool.Instantiate("UI/LogConsole", "UIRoot", "LogConsole")!;
        consoleInstance.SetActive(true);
        consoleManager = consoleInstance.GetComponent<LogConsole>()!;
        // Stored lines are copied before this output is added, so none of them comes in again
        // through Log.
        foreach (var entry in GameSystem.Logger.FindOutput<StorageLogOutput>()?.Copy() ?? []) consoleManager.Add(new(entry.Message, entry.Stacktrace, entry.Kind));
        GameSystem.Logger.AddOutput(this);
    }

    public override void OnUnregistering()
    {
        GameSystem.Logger.RemoveOutput(this);
        consoleManager = null;
    }

    public override void Update()
    {
        if (!consoleManager) return;
        // The console gets its lines outside of the lock, because it may write to the log itself.
        lock (lockObj) (logs, handedOver) = (handedOver, logs);
        foreach (var line in handedOver) consoleManager.Add(line);
        // This list becomes the collecting one at the next swap and must be empty by then, or its
        // lines would be shown twice.
        handedOver.Clear();
    }

    public void Log(LogEntry entry)
    {
        lock (lockObj) logs.Add(new(entry.Message, entry.Stacktrace, entry.Kind));
    }

    public void Cleanup() { }

    [DevCommand("Varnok", "Log 보기")]
    void ToggleLog() => consoleManager?.ShowWindow();

    [DevCommand("Varnok", "Log 요약 보기")]
    void ToggleLogPopup()
    {
        if (!consoleManager) return;
        consoleManager.IsPopupEnabled = !consoleManager.IsPopupEnabled;
        consoleManager.ShowWindow();
        consoleManager.ShowPopup();
    }

    [DevCommand("Varnok", "테스트 로그")]
    void TestLog() => LogSystem.Info("TEST LOG~!! " + testLogCount++);
}
