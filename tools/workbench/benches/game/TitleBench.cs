using System.Diagnostics;

namespace Workbench;

/// <summary>Measures the time until the title can be clicked, the title at rest, and the textures of title, town and stage.</summary>
[Bench("title", "from the start to the title, the title at rest, and the textures of title, town and stage")]
public static class TitleBench
{
    const int Frames = 600, PatienceSeconds = 180;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        Measure(host);
        return 0;
    }

    static void Measure(EngineHost host)
    {
        host.LoadFirstScene("Main");
        SlowFrames.Watch();
        // Before the first frame there is nothing to see.
        host.Step();
        var longest = 0f;
        var toTown = RunUntil(host, "TitleCanvas/TownButton", afterFrame: () => longest = Math.Max(longest, FrameStats.EngineMs));
        QuestsLine.SkipTutorial();
        BenchLine.Print("start to title", (TimeProvider.System.GetUtcNow() - Process.GetCurrentProcess().StartTime).TotalSeconds, "s", 2);
        BenchLine.Print("the longest frame on the way there", longest, "ms", 50);
        BenchLine.Frames(host, Frames, "idle title", 2);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 40);
        BenchLine.Textures("at the title", 64);

        Click(toTown);
        RunUntil(host, "TownMenuCanvas/PlayStage");
        Settle(host);
        BenchLine.Textures("in the town", 256);

        var first = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, 1)!;
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = first }.Dispatch();
        RunUntil(host, "StageCanvas/InfoPanel");
        Settle(host);
        BenchLine.Textures("in a stage", 160);
    }

    /// <summary>Runs until a node appears. Doesn't wait between frames, but lets game time follow the real clock.</summary>
    internal static SceneNode RunUntil(EngineHost host, string path, Action? afterFrame = null)
    {
        var began = Stopwatch.GetTimestamp();
        for (var last = began; Stopwatch.GetElapsedTime(began).TotalSeconds < PatienceSeconds;)
        {
            var now = Stopwatch.GetTimestamp();
            host.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            afterFrame?.Invoke();
            if (SceneNodeEx.Find(path) is { ActiveInHierarchy: true } node) return node;
        }
        throw new TimeoutException($"{path} did not appear");
    }

    /// <summary>Runs until the curtain is open and everything in the new place has been drawn.</summary>
    internal static void Settle(EngineHost host)
    {
        for (var i = 0; i < 100; i++) host.Step(0.04f);
    }

    internal static void Click(SceneNode button) => button.GetComponent<Button>()!.OnPointerClick(new());
}
