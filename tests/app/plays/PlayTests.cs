namespace Tessaly.Tests;

/// <summary>The plays of tests/plays, without a window.</summary>
public class PlayTests
{
    public static TheoryData<string> Plays => [.. Directory.GetFiles(ProgramRun.Plays, "*.txt").Select(file => Path.GetFileName(file)).Order()];

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task A_play_comes_to_its_end_without_a_complaint(string play)
    {
        var run = await ProgramRun.Whole(["--play", Path.Combine(ProgramRun.Plays, play)]);
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
    }
}
