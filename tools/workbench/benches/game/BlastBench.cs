namespace Workbench;

/// <summary>Measures the greatest commotion that a board can show, with all its light effects.</summary>
[Bench("blast", "two cubes, then a cube with a butterfly, on a full board")]
public static class BlastBench
{
    const int MEASURED_PLAYS = 2;

    static readonly PointI hand = new(4, 4);

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("StageTrial");
        Measure(host, "two cubes", BombType.Cube);
        Measure(host, "a cube with a butterfly", BombType.Homing);
        return 0;
    }

    static void Measure(EngineHost host, string what, BombType other)
    {
        // The first play isn't measured, as it fills the pools.
        Blast(host, other);
        var frames = Enumerable.Range(0, MEASURED_PLAYS).SelectMany(_ => Blast(host, other)).OrderBy(frame => frame.Ms).ToList();
        BenchLine.Print($"{what}: a frame", frames[frames.Count / 2].Ms, "ms", 4);
        BenchLine.Print("nineteen of twenty frames at most", frames[frames.Count * 19 / 20].Ms, "ms", 4);
        BenchLine.Print("the slowest of them", frames[^1].Ms, "ms", null);
        BenchLine.Print("draw calls at most", frames.Max(frame => frame.DrawCalls), "", 60);
    }

    /// <summary>Plays the blast on a new board, and returns the figures of all frames until the board rests.</summary>
    static List<(float Ms, int DrawCalls)> Blast(EngineHost host, BombType other)
    {
        using var trial = BoardBench.Enter(host);
        trial.Put(BombTile.Spawn(BombType.Cube), hand);
        trial.Put(BombTile.Spawn(other), hand.NextRight);
        while (!trial.IsReady) host.Step();
        new StageInputModule.Swipe { TargetCell = hand, OtherCell = hand.NextRight }.Dispatch();
        List<(float, int)> frames = [];
        do
        {
            host.Step();
            frames.Add((FrameStats.EngineMs, FrameStats.DrawCalls));
        }
        while (!trial.Stage.IsStable);
        return frames;
    }
}
