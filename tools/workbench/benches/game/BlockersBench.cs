using Stages;

namespace Workbench;

/// <summary>Measures a stage with every kind of piece at rest, and how long a board full of wires takes to build.</summary>
[Bench("blockers", "a board with every kind at rest; building a field of wires")]
public static class BlockersBench
{
    const int RESTING_FRAMES = 600, FRAMES_TO_LIGHT_UP = 120, BUILDS = 5;

    /// <summary>The wires between the battery and the bulb. The iron gets none: it would heat up and sweep pieces away.</summary>
    static readonly PointI[] wiresOfBulb = [new(1, 2), new(2, 2)];

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("StageTrial");
        using (var trial = BenchLine.Quietly(() => EveryKind.Begin().WaitForPlayer(host)))
        {
            // Hints would come and go during the measurement.
            trial.Domain.Adviser.SetActive(active: false, startAdvise: false);
            foreach (var cell in wiresOfBulb) trial.Domain.Wire.TurnOnWire(cell);
            for (var i = 0; i < FRAMES_TO_LIGHT_UP; i++) host.Step();
            BenchLine.Frames(host, RESTING_FRAMES, "every kind at rest", 2);
            BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 60);
        }

        var field = DrawFieldOfWires();
        var time = BenchLine.Quietly(() => BenchLine.Milliseconds(BUILDS, () => new StageTrial(new(), StageText.Read("wires", field)).Dispose()));
        BenchLine.Print("7 by 7 wires: read, built and left", time, "ms", 100);
        return 0;
    }

    static string DrawFieldOfWires() => string.Join('\n',
    [
        "moves 20", "colours 5", "goal bulb 1",
        "board", " E o o o o o o o L", .. Enumerable.Repeat(" o o o o o o o o o", 6),
        "wire", .. Enumerable.Repeat(" . + + + + + + + .", 7)
    ]);
}
