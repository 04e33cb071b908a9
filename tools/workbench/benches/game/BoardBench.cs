namespace Workbench;

/// <summary>Measures a full board at rest, and while all its pieces vanish and new ones fall in.</summary>
[Bench("board", "a full board at rest and in a refill")]
public static class BoardBench
{
    const string STAGE = "Main_015";
    const int RestingFrames = 600, Cascades = 3;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("StageTrial");
        using (Enter(host))
        {
            BenchLine.Frames(host, RestingFrames, "board at rest", 2);
            BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 40);
        }

        // The first cascades aren't measured, as they fill the pools.
        for (var i = 0; i < Cascades; i++) Cascade(host, null);
        List<(float Ms, long Bytes, int DrawCalls)> frames = [];
        for (var i = 0; i < Cascades; i++) Cascade(host, frames);
        BenchLine.Print("cascade of the whole board: a frame", Middle(frames.Select(frame => (double)frame.Ms)), "ms", 2);
        BenchLine.Print("the slowest of them", frames.Max(frame => frame.Ms), "ms", 8);
        BenchLine.Print("allocated in it", Middle(frames.Select(frame => (double)frame.Bytes)), "bytes", 1000);
        BenchLine.Print("allocated in a whole cascade", frames.Sum(frame => frame.Bytes) / 1024.0 / Cascades, "KB", null);
        BenchLine.Print("draw calls", frames.Max(frame => frame.DrawCalls), "", 40);
        return 0;
    }

    /// <summary>Opens a full board at rest, without hints.</summary>
    public static StageTrial Enter(EngineHost host)
    {
        var trial = BenchLine.Quietly(() => new StageTrial(StagePlayInfo.CreateWithId(STAGE)).WaitForPlayer(host));
        // Hints would come and go during the measurement.
        trial.Domain.Adviser.SetActive(active: false, startAdvise: false);
        return trial;
    }

    /// <summary>Lets all pieces vanish, on a new board each time, since several cascades could win the stage.</summary>
    static void Cascade(EngineHost host, List<(float, long, int)>? frames)
    {
        using var trial = Enter(host);
        foreach (var tile in EntitySystem.GetSnapshotList<ColorTile>()) tile.Destroy(trial.Domain.Judge, DestroyType.Match, Tile.DestroyAnimation.Fade);
        // Without this call the board would count as resting until the first piece falls.
        trial.Stage.WaitIdle();
        do
        {
            host.Step();
            frames?.Add((FrameStats.EngineMs, FrameStats.AllocatedBytes, FrameStats.DrawCalls));
        }
        while (!trial.Stage.IsStable);
    }

    static double Middle(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}
