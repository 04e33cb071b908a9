using System.Diagnostics;

namespace Workbench;

/// <summary>Measures how fast the automatic player chooses a move, and how fast the tester plays whole stages.</summary>
[Bench("autoplay", "one choice of the automatic player, and whole plays of the tester")]
public static class AutoPlayBench
{
    const int WARMING_PLAYS = 30, PLAYS = 100;

    public static int Run(Arguments arguments)
    {
        MeasureChoice(arguments);
        return MeasurePlays(arguments);
    }

    /// <summary>Measures one choice of a move. The board has two bombs side by side, so that bombs and pairs are judged, too.</summary>
    static void MeasureChoice(Arguments arguments)
    {
        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        host.LoadFirstScene("StageTrial");
        using var trial = BoardBench.Enter(host);
        BenchLine.Print("a choice on a full board", BenchLine.Milliseconds(500, () => trial.Domain.Adviser.GetBestPlay()), "ms", 2);
    }

    static int MeasurePlays(Arguments arguments)
    {
        var options = Launch.HeadlessOptions(arguments);
        var (warmingPlays, plays) = (BenchLine.Times(WARMING_PLAYS), BenchLine.Times(PLAYS));
        options.CommandLine = ["-scouter", "-batchmode", "-stageName", "Main_019", "-loop", $"{warmingPlays + plays + 1}"];
        VarnokBootstrap.OutsideModules = () => [];
        using var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        PlayUntil(warmingPlays);
        var began = Stopwatch.GetTimestamp();
        PlayUntil(warmingPlays + plays);
        if (host.HasEnded) return 1;
        BenchLine.Print("whole plays of the tester", plays / Stopwatch.GetElapsedTime(began).TotalSeconds, "a second", 10, more: true);
        return 0;

        void PlayUntil(int count)
        {
            do host.Step();
            while (!host.HasEnded && GameSystem.FindModule<Scouter>()!.PlayCount < count);
        }
    }
}
