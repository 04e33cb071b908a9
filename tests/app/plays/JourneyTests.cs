/*
 * Lets the program play by itself and checks how far it gets, what its journeys have in common and
 * what they leave out. Apart from the test of seeds, each test runs the whole program and reads
 * its exit code and output.
 */
namespace Tessaly.Tests;

public class JourneyTests
{
    [Fact]
    public async Task A_new_player_gets_through_the_first_chapter_by_mouse_alone()
    {
        var run = await ProgramRun.Whole("--journey", "9", "--until", nameof(ChapterClearDialog));
        Assert.True(run.Code == 0, $"{run.Output}{run.Complaints}");
    }

    /// <summary>Each routine fails once, in the town and on running boards.</summary>
    [Fact]
    public async Task No_failing_routine_holds_a_new_player()
    {
        var failed = Path.Combine(ScratchFolder.Create(), "failed.txt");
        var run = await ProgramRun.Whole("--journey", "1", "--failures", failed);
        Assert.True(run.Code == 0, $"{run.Output}{run.Complaints}");
        // Guards against an empty success: a run in which hardly any routine failed would prove
        // nothing.
        Assert.InRange(File.ReadAllLines(failed).Length, 20, int.MaxValue);
    }

    /// <summary>With plain random numbers, journeys with neighbouring seeds would begin alike, a fixed step apart.</summary>
    [Fact]
    public void Journeys_of_neighbouring_seeds_are_not_alike()
    {
        var draws = Enumerable.Range(1, 10).Select(seed => Chance.FromSeed(seed).NextDouble()).ToList();
        // Adding 1 before the remainder wraps negative steps: from 0.75 to 0.25 gives 50, just as
        // from 0.25 to 0.75. A fixed step would thus leave hardly more than one distinct value
        // among the nine.
        var steps = draws.Zip(draws.Skip(1), (one, next) => (int)((next - one + 1) % 1 * 100));
        Assert.True(steps.Distinct().Count() > 5);
    }

    [Fact]
    public async Task What_no_journey_met_is_named_but_not_what_only_a_purchase_or_a_date_brings()
    {
        var folder = ScratchFolder.Create();
        // What was met is split between two journeys, so the program has to combine them.
        foreach (var (name, met) in ((string, string)[])[("1", "\"lesson gemstone\", \"offer so0035\""), ("2", "\"MagicBoxDialog\", \"MarinaBeach\"")])
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, name)).FullName, "Journey.json"), $$"""{ "Met": [{{met}}] }""");

        var run = await ProgramRun.Whole("--unmet", folder);
        // Code 1 is expected here, as something remains unmet.
        Assert.Equal((1, ""), (run.Code, run.Complaints));
        Assert.All(["tailorClassEvent", "swap", "KaylaCircus", "so0101"], missed => Assert.Contains(missed, run.Output));
        Assert.All(["gemstone", "so0035", "MagicBoxEvent", "MarinaBeach", "so0102", "so0042", "so0025"], other => Assert.DoesNotContain(other, run.Output));
    }
}
