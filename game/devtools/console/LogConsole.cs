namespace Varnok;

/// <summary>
/// The log on the screen: a window with the latest lines, and a pop-up that counts them by kind and opens the window. A click on a line
/// shows all of it, with its stack trace.
/// </summary>
public class LogConsole : ListView<LogConsoleRow, LogCanvasController.LogData>
{
    public const int MOST_LINES = 1000;

    /// <summary>The most letters of a line that are shown. More wouldn't fit into the text's mesh.</summary>
    const int MOST_DETAIL_LETTERS = 3000;

    public SceneNode Window = null!, Popup = null!;
    public Button CloseButton = null!, PopupButton = null!;
    public Text Details = null!, InfoCount = null!, WarningCount = null!, ErrorCount = null!;

    /// <summary>Lines that the list doesn't have yet, because it only takes them while it is visible.</summary>
    readonly Queue<LogCanvasController.LogData> unshown = new();
    int infos, warnings, errors;

    /// <summary>Whether the pop-up stays on the screen when the window closes.</summary>
    [RunTimeOnly] public bool IsPopupEnabled { get; set; }

    public void Add(LogCanvasController.LogData line)
    {
        if (unshown.Count == MOST_LINES) unshown.Dequeue();
        unshown.Enqueue(line);
        switch (line.Kind)
        {
            case LogKind.Warning: WarningCount.Value = $"{++warnings}"; break;
            case LogKind.Error or LogKind.Exception or LogKind.Important: ErrorCount.Value = $"{++errors}"; break;
            default: InfoCount.Value = $"{++infos}"; break;
        }
    }

    public void ShowWindow()
    {
        Window.SetActive(true);
        TakeLines(toEnd: true);
    }

    /// <summary>Shows the pop-up. If the window is open, it lies on the window's upper edge.</summary>
    public void ShowPopup() => Popup.SetActive(true);

    public void ShowDetails(LogCanvasController.LogData line)
    {
        var whole = $"{line.Message}\n{line.Stacktrace}".TrimEnd();
        Details.Value = whole[..Math.Min(whole.Length, MOST_DETAIL_LETTERS)];
    }

    protected override void OnStart()
    {
        CloseButton.Clicked += () =>
        {
            Window.SetActive(false);
            Popup.SetActive(IsPopupEnabled);
        };
        PopupButton.Clicked += () =>
        {
            Popup.SetActive(false);
            ShowWindow();
        };
    }

    /// <summary>Adds new lines. Scrolls to them only if the end was visible, so that nobody is disturbed while reading.</summary>
    protected override void OnUpdate()
    {
        if (Window.ActiveSelf && unshown.Count > 0) TakeLines(toEnd: LastShown == Data.Count - 1);
    }

    void TakeLines(bool toEnd)
    {
        while (unshown.TryDequeue(out var line))
        {
            if (Data.Count == MOST_LINES) Data.RemoveAt(0);
            Data.Add(line);
        }
        if (toEnd) ScrollTo(Data.Count - 1);
    }
}
