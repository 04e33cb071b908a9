namespace Tessaly.Tests;

/// <summary>Every play of tests/plays, without a window.</summary>
public class PlayTests
{
    static readonly string[] files =
    [
        .. Directory.GetFiles(ProgramRun.Plays, "*.txt", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(ProgramRun.Plays, file))
            .Where(file => !file.StartsWith("parts/"))
            .Order()
    ];

    static readonly SemaphoreSlim cores = new(Math.Max(2, Environment.ProcessorCount / 2));

    // The tests of this project run in turn, so the first case starts all plays and each waits for its own.
    static readonly Lazy<Dictionary<string, Task<(int Code, string Output, string Complaints)>>> runs = new(() => files.ToDictionary(file => file, Run));

    public static TheoryData<string> Plays => [.. files];

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task A_play_finds_what_it_expects_without_a_complaint(string play)
    {
        var run = await runs.Value[play];
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
        Assert.Contains(PlayScript.Read(Path.Combine(ProgramRun.Plays, play)).Steps, step => step.Line.Verb == "expect");
    }

    static async Task<(int Code, string Output, string Complaints)> Run(string play)
    {
        await cores.WaitAsync();
        try
        {
            return await ProgramRun.Whole("--play", Path.Combine(ProgramRun.Plays, play));
        }
        finally
        {
            cores.Release();
        }
    }
}
