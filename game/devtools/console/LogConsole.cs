namespace Varnok;

/// <summary>
/// The log on the screen: a window with the latest lines, and a pop-up that counts them by kind and opens the window. A click on a line
/// shows all of it, with its stack trace.
/// </summary>
public class LogConsole : ListView<LogConsoleRow, LogCanvasController.LogData>
{
    public const int MOST_LINES = 1000;

    /// <summary>A text beyond this would not fit its mesh, let alone its box.</summary>
    const int MOST_DETAIL_LETTERS = 3000;

    public SceneNode Window = null!, Popup = null!;
    public Button CloseButton = null!, PopupButton = null!;
    public Text Details = null!, InfoCount = null!, WarningCount = null!, ErrorCount = null!;

    /// <summary>The list gets them only while it shows.</summary>
    readonly Queue<LogCanvasController.LogData> unshown = new();
    int infos, warnings, errors;

    /// <summary>The pop-up stays on the screen when the window closes.</summary>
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

    /// <summary>Over an open window, it lies on its upper edge.</summary>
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

    /// <summary>Whoever has scrolled back to read is left there.</summary>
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
