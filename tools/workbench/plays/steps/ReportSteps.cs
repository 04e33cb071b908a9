using System.Collections;

namespace Workbench;

/// <summary>The steps that show the developer something: a picture, a line, the controls.</summary>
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

    /// <summary>What can be clicked now, and what would do nothing.</summary>
    [PlayStep("controls")]
    static PlayAction Controls(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() => Console.WriteLine(ControlListing.Dump())));

    /// <summary>Takes a frame without a window too, so that a play goes the same way with and without.</summary>
    public static IEnumerator Save(string file)
    {
        if (Application.CommandLine.Contains("--headless")) Console.WriteLine($"shot {file}: no picture without a window");
        else ScreenCapture.Save(file);
        yield return null;
    }
}
