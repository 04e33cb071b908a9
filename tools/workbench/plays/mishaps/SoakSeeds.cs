/*
 * Plays each seed in a headless process of its own, up to --jobs at once, and counts a nonzero
 * exit code as a failure. A failing seed doesn't stop the others, but makes the whole command
 * return 1.
 */
namespace Workbench;

/// <summary>Runs a play with one seed after another, as some plays leave much to chance, and names the seeds that fail.</summary>
[Command("--soak-seeds PLAY [--times N] [--jobs N]", "plays a script again and again, each time with the next seed", Brief = "tests/plays/engine.txt --times 2")]
static class SoakSeeds
{
    const int USUAL_TIMES = 12;

    public static int Run(Arguments arguments)
    {
        var script = PlayScript.Read(arguments.Value("--soak-seeds")!);
        var first = (int)(arguments.ToHostOptions().Seed ?? 1);
        var failures = 0;
        var sideBySide = new ParallelOptions { MaxDegreeOfParallelism = arguments.Count("--jobs", otherwise: 1) };
        // The upper bound is excluded: --seed 5 with --times 3 plays 5, 6 and 7.
        Parallel.For(first, first + arguments.Count("--times", USUAL_TIMES), sideBySide, seed =>
        {
            using var play = OwnProcess.Start(["--headless", "--play", script.File, "--seed", $"{seed}"]);
            play.IgnoreLines();
            if (play.WaitForExit() == 0) return;
            // Several threads may get here at once, and a plain ++ could lose a count.
            Interlocked.Increment(ref failures);
            Console.Error.WriteLine($"With --seed {seed}:\n{play.Complaints}");
        });
        Console.WriteLine(failures == 0 ? "All went well." : $"{failures} failed.");
        return failures == 0 ? 0 : 1;
    }
}
