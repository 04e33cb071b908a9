namespace Tessaly.Tests;

/// <summary>Every play of tests/plays, without a window; one with a risk also meets a few of its mishaps.</summary>
public class PlayTests
{
    const int FEWEST_KILLS = 2;

    static readonly string[] files =
    [
        .. Directory.GetFiles(ProgramRun.Plays, "*.txt", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(ProgramRun.Plays, file))
            .Where(file => !file.StartsWith("parts/") && !file.StartsWith("long/"))
            // The long ones first, or the last of them would run alone.
            .OrderBy(file => !file.StartsWith("mishaps/")).ThenBy(file => file)
    ];

    static readonly SemaphoreSlim cores = new(Math.Max(2, Environment.ProcessorCount));

    // The tests of this project run in turn, so the first case starts all plays and each waits for its own.
    static readonly Lazy<Dictionary<string, Task<(int Code, string Output, string Complaints)>>> runs = new(() => files.ToDictionary(file => file, Run));

    public static TheoryData<string> Plays => [.. files];

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task A_play_finds_what_it_expects_without_a_complaint(string play)
    {
        var run = await runs.Value[play];
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
        Assert.Contains(PlayScript.Read(Path.Combine(ProgramRun.Plays, play)).Steps, step => step.Line.Verb is "expect" or "either");
    }

    static async Task<(int Code, string Output, string Complaints)> Run(string play)
    {
        await cores.WaitAsync();
        try
        {
            var file = Path.Combine(ProgramRun.Plays, play);
            var risks = Risk.Of(PlayScript.Read(file)).Count;
            return await (risks > 0 ? ProgramRun.Whole("--soak-kills", file, "--times", $"{Math.Max(risks, FEWEST_KILLS)}") : ProgramRun.Whole("--play", file));
        }
        finally
        {
            cores.Release();
        }
    }
}
