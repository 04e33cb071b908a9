using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Tessaly.Tests;

/// <summary>The plays of tests/plays, without a window. The first line of each tells how it is started.</summary>
public partial class PlayTests
{
    static readonly string program = Path.Combine(Path.GetDirectoryName(ContentTests.Assets)!, "Tessaly");
    static readonly string folder = Path.GetFullPath(Path.Combine(program, "../../../../../tests/plays"));

    public static TheoryData<string> Plays => [.. Directory.GetFiles(folder, "*.txt").Select(file => Path.GetFileName(file)).Order()];

    [Theory]
    [MemberData(nameof(Plays))]
    public void A_play_comes_to_its_end_without_a_complaint(string play)
    {
        var script = Path.Combine(folder, play);
        var start = new ProcessStartInfo(program) { RedirectStandardError = true, RedirectStandardOutput = true };
        foreach (var argument in (string[])["--headless", "--seed", "1", "--play", script]) start.ArgumentList.Add(argument);
        if (Scene().Match(File.ReadLines(script).First()) is { Success: true } scene)
        {
            start.ArgumentList.Add("--scene");
            start.ArgumentList.Add(scene.Groups[1].Value);
        }

        using var game = Process.Start(start)!;
        game.OutputDataReceived += (_, _) => { };
        game.BeginOutputReadLine();
        var complaints = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, $"exit code {game.ExitCode}\n{complaints}");
    }

    [GeneratedRegex(@"--scene (\w+)")]
    private static partial Regex Scene();
}
