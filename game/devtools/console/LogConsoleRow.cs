/*
 * Shows a shortened line in the list and passes the whole one to the console when clicked.
 */
namespace Varnok;

/// <summary>The beginning of one line of the log, in the colour of its kind.</summary>
public class LogConsoleRow : ListItem<LogCanvasController.LogData>
{
    const int MOST_LETTERS = 200;

    public Text Label = null!;

    LogCanvasController.LogData line;

    public override void SetData(LogCanvasController.LogData data)
    {
        line = data;
        // Cut first, then flattened: of 300 letters the first 200 remain, and line breaks among
        // them become spaces.
        var start = data.Message.AsSpan(0, Math.Min(data.Message.Length, MOST_LETTERS));
        Node.Name = Label.Value = start.ToString().ReplaceLineEndings(" ");
        Label.Color = data.Kind switch
        {
            LogKind.Warning => new(1, 0.83f, 0.37f),
            LogKind.Error or LogKind.Exception => new(1, 0.52f, 0.5f),
            LogKind.Important => new(0.55f, 0.83f, 1),
            _ => new(1, 0.96f, 0.9f),
        };
    }

    /// <summary>
    /// The click reads the field when it happens, so a row that was given new data shows its
    /// present line.
    /// </summary>
    protected override void OnWake() => GetComponent<Button>()!.Clicked += () => Node.GetComponentInParent<LogConsole>()!.ShowDetails(line);
}
