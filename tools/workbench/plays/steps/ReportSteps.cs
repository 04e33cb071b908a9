using System.Collections;

namespace Workbench;

/// <summary>The steps that show something to the developer: a picture, a line of text, or all controls.</summary>
static class ReportSteps
{
    [PlayStep("shot")]
    static PlayAction Shot(PlayLine line)
    {
        var file = line.Text("a file");
        return _ => Save(file);
    }

    [PlayStep("log")]
    static PlayAction Log(PlayLine line) => _ => PlayRoutine.Once(() => Console.WriteLine(line.Rest));

    /// <summary>"controls": lists everything that can be clicked now, and what would do nothing.</summary>
    [PlayStep("controls")]
    static PlayAction Controls(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() => Console.WriteLine(ControlListing.Dump())));

    /// <summary>Saves a picture. It also takes a frame without a window, so that a play is the same with and without one.</summary>
    public static IEnumerator Save(string file)
    {
        if (Application.CommandLine.Contains("--headless")) Console.WriteLine($"shot {file}: no picture without a window");
        else ScreenCapture.Save(file);
        yield return null;
    }
}
