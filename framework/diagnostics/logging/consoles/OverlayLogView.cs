namespace Quorin;

/// <summary>Shows the latest log lines on top of the game, the newest one at the bottom. Positions are pixels from the top left.</summary>
public class OverlayLogView : ScriptComponent
{
    public int LogWindowPosX, LogWindowPosY, LogWindowWidth = 200, LogWindowHeight = 100;
    public int TextHeight = 20, WindowMargin = 6;
    public bool DisplayWindow = true;
    public KeyCode DisplayKey = KeyCode.Slash;

    StorageLogOutput? storage;

    /// <summary>The lines that are visible now, newest first.</summary>
    public IEnumerable<string> ShownLines()
    {
        storage ??= GameSystem.Logger.FindOutput<StorageLogOutput>();
        if (storage == null || !DisplayWindow || LogWindowWidth < 1 || TextHeight < 1) return [];
        var rows = (LogWindowHeight - 2 * WindowMargin) / TextHeight;
        return storage.Copy().TakeLast(rows).Reverse().Select(entry => entry.Message.Split('\n')[0]);
    }

    protected override void OnUpdate()
    {
        if (Input.GetKeyDown(DisplayKey)) DisplayWindow = !DisplayWindow;
    }

    protected override void OnOverlay()
    {
        var y = LogWindowPosY + LogWindowHeight - WindowMargin;
        foreach (var line in ShownLines())
            Overlay.Label(LogWindowPosX + WindowMargin, y -= TextHeight, line, Color.White, LogWindowWidth - 2 * WindowMargin);
    }
}
