using System.Collections.Concurrent;

namespace Workbench;

/// <summary>
/// Runs a play once as a whole, and then again and again with a <see cref="Strike"/> in one of its <see cref="Risk"/>s. Every step in them
/// is hit equally often, however short it is, since paying and saving mostly take a single frame.
/// </summary>
[Command("--soak-kills PLAY [--times N] [--jobs N]", "plays a script while the program ends at random moments after its step 'risk'", Brief = "tests/plays/mishaps/refill.txt --times 1")]
static class SoakKills
{
    const int USUAL_TIMES = 50;

    public static int Run(Arguments arguments)
    {
        var script = PlayScript.Read(arguments.Value("--soak-kills")!);
        var risks = Risk.Of(script);
        if (risks.Count == 0) throw new UsageException($"{script.File} has no step 'risk'");
        var prepared = ScratchFolder.Create();
        var seed = arguments.ToHostOptions().Seed ?? 1;
        if (RunPlay(script, seed, prepared, strike: null) is not { } lines) return 1;

        var frames = lines.Where(line => line.StartsWith(Striker.FRAME_LINE, StringComparison.Ordinal))
            .CountBy(line => int.Parse(line[Striker.FRAME_LINE.Length..])).ToDictionary();
        var random = Chance.FromSeed((int)seed);
        var strikes = Enumerable.Range(0, arguments.Count("--times", USUAL_TIMES)).Select(turn => Choose(risks[turn % risks.Count], frames, random));

        var outcomes = new ConcurrentBag<string>();
        var sideBySide = new ParallelOptions { MaxDegreeOfParallelism = arguments.Count("--jobs", otherwise: 1) };
        var result = Parallel.ForEach(strikes.ToList(), sideBySide, (strike, loop) =>
        {
            if (RunPlay(script, seed, prepared, strike) is not { } told) loop.Stop();
            else told.FindAll(line => line.StartsWith(ExpectSteps.OUTCOME_LINE, StringComparison.Ordinal)).ForEach(outcomes.Add);
        });
        foreach (var (outcome, count) in outcomes.Order().CountBy(outcome => outcome)) Console.WriteLine($"{count,5} x {outcome}");
        return result.IsCompleted ? 0 : 1;
    }

    static Strike Choose(Risk risk, Dictionary<int, int> frames, Random random)
    {
        var steps = Enumerable.Range(risk.First, risk.End - risk.First).Where(frames.ContainsKey).DefaultIfEmpty(risk.First).ToArray();
        var step = steps[random.Next(steps.Length)];
        var how = risk.Kinds[random.Next(risk.Kinds.Length)];
        return new(how, step, random.Next(frames.GetValueOrDefault(step)), risk.End + 1, random.NextSingle());
    }

    /// <summary>Runs the play, and returns the lines that it printed; null when it failed, which is reported.</summary>
    static List<string>? RunPlay(PlayScript script, uint seed, string prepared, Strike? strike)
    {
        using var play = OwnProcess.Start(["--headless", "--play", script.File, "--seed", $"{seed}"],
            (Strike.VARIABLE, Strike.Write(strike)), (Play.PREPARED_VARIABLE, prepared));
        var lines = new List<string>();
        while (play.ReadLine() is { } line) lines.Add(line);
        if (play.WaitForExit() == 0) return lines;

        var mishap = strike == null ? "Without a mishap" : $"{strike.How} in frame {strike.Frame} of {script.Steps[strike.Step].Line.Place}";
        Console.Error.WriteLine($"{mishap}:\n{play.Complaints}Again by --play and --seed {seed} with {Strike.VARIABLE}='{Strike.Write(strike)}'");
        return null;
    }
}
