/*
 * Steps a windowless engine through many frames while 300 small components each move their own
 * node, so that a frame has real update work, and prints the rate beside its goal.
 */
using System.Diagnostics;

namespace Workbench;

/// <summary>Measures how many frames a second a run without a window reaches.</summary>
[Bench("headless", "frames a second without a window")]
public static class HeadlessBench
{
    const int Components = 300, Frames = 100_000;

    sealed class Walker : ScriptComponent
    {
        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(Time.Delta, 0, 0);
    }

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(new() { Headless = true });
        for (var i = 0; i < Components; i++) new SceneNode("walker").AddComponent<Walker>();
        var frames = BenchLine.Times(Frames);
        // These steps come before the clock starts, so that the costs of the first frames stay out
        // of the rate.
        for (var i = 0; i < BenchLine.Times(5000); i++) host.Step();
        var began = Stopwatch.GetTimestamp();
        for (var i = 0; i < frames; i++) host.Step();
        var rate = frames / Stopwatch.GetElapsedTime(began).TotalSeconds;
        BenchLine.Print($"frames with {Components} components", rate, "a second", goal: 20_000, more: true);
        return 0;
    }
}
