/*
 * Measures a board in the "BoardDemo" scene, first at rest and then while ClearAll sets off
 * cascades. Run steps the host by hand and reads FrameStats after each step, so it decides itself
 * which frames count. Figures are printed beside their goals, and a missed goal doesn't change the
 * exit code of 0.
 */
using Tessaly.Pictures;

namespace Tessaly.Benches;

/// <summary>A full board, at rest and while all of it bursts and falls anew.</summary>
[Command("board")]
public static class BoardBench
{
    const int Frames = 300, Cascades = 4;

    public static int Run(string[] arguments)
    {
        using var host = new EngineHost(Program.GameOptions(arguments));
        host.LoadFirstScene("BoardDemo");
        var board = SceneNode.Find("Demo")!.GetComponent<BoardDemo>()!;
        board.Plays = false;
        BenchLine.Frames(host, Frames, "at rest", 2);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 40);

        var (times, calls, bytes) = (new List<double>(), 0, 0L);
        for (var cascade = 0; cascade < Cascades; cascade++)
        {
            board.ClearAll();
            for (var i = 0; i < 120; i++)
            {
                host.Step(1f / 60);
                // The first one fills the pools.
                if (cascade == 0) continue;
                times.Add(FrameStats.EngineMs);
                calls = Math.Max(calls, FrameStats.DrawCalls);
                bytes += FrameStats.AllocatedBytes;
            }
        }
        times.Sort();
        BenchLine.Print("in a cascade: a frame", times[times.Count / 2], "ms", 2);
        // Three cascades of 120 steps leave 360 sorted times, so this is index 342 and 17 entries
        // come after it.
        BenchLine.Print("a slow one of twenty", times[times.Count * 19 / 20], "ms", 4);
        BenchLine.Print("draw calls", calls, "", 40);
        BenchLine.Print("allocated in a frame", bytes / times.Count, "bytes", 20_000);
        return 0;
    }
}
