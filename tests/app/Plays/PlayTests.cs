using System.Text.RegularExpressions;

namespace Tessaly.Tests;

/// <summary>The plays of tests/plays, without a window. The first line of each tells how it is started.</summary>
public partial class PlayTests
{
    public static TheoryData<string> Plays => [.. Directory.GetFiles(ProgramRun.Plays, "*.txt").Select(file => Path.GetFileName(file)).Order()];

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task A_play_comes_to_its_end_without_a_complaint(string play)
    {
        var script = Path.Combine(ProgramRun.Plays, play);
        var scene = Scene().Match(File.ReadLines(script).First()).Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var run = await ProgramRun.Whole(["--play", script, .. scene]);
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
    }

    [GeneratedRegex(@"--scene \w+")]
    private static partial Regex Scene();
}
