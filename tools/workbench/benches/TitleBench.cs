using System.Diagnostics;

namespace Workbench;

/// <summary>From the start of the program to a title that can be clicked, and what that title costs while nobody does.</summary>
[Bench("title", "from the start to the title, and the title at rest")]
public static class TitleBench
{
    const int Frames = 600;

    public static int Run(Arguments arguments)
    {
        var options = Launch.GameOptions(arguments);
        options.PersistentFolder = Directory.CreateTempSubdirectory("Tessaly-").FullName;
        using (var host = new EngineHost(options)) Measure(host);
        Directory.Delete(options.PersistentFolder, true);
        return 0;
    }

    static void Measure(EngineHost host)
    {
        host.LoadFirstScene("Main");
        // As fast as the machine allows, but by the real clock.
        for (var last = Stopwatch.GetTimestamp(); !IsReady();)
        {
            var now = Stopwatch.GetTimestamp();
            host.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
        BenchLine.Print("start to title", (TimeProvider.System.GetUtcNow() - Process.GetCurrentProcess().StartTime).TotalSeconds, "s", 2);
        BenchLine.Frames(host, Frames, "idle title", 2);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 40);
    }

    static bool IsReady() => PlayButton() is { ActiveInHierarchy: true };

    static SceneNode? PlayButton() => GameSystem.FindModule<TitleCanvasController>() == null ? null : SceneNodeEx.Find("TitleCanvas/TownButton");
}
