using System.Collections.Concurrent;

namespace Tessaly.Tests;

/// <summary>Runs every play of tests/plays without a window. One with a risk also meets some of its mishaps.</summary>
public class PlayTests
{
    const int FEWEST_KILLS = 2;

    static readonly string[] files =
    [
        .. Directory.GetFiles(ProgramRun.Plays, "*.txt", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(ProgramRun.Plays, file))
            .Where(file => !file.StartsWith("pieces/") && !file.StartsWith("long/"))
            // Long plays come first; else the last of them would run alone at the end.
            .OrderBy(file => !file.StartsWith("mishaps/")).ThenBy(file => file)
    ];

    /// <summary>Dialogs that no play can open: our server never causes the first two, and nothing opens the others.</summary>
    static readonly string[] openedByTests = ["UI/DisconnectDialog", "UI/SeasonShopEndDialog", "UI/HeartShortageDialog", "UI/NoticeDialog"];

    static readonly SemaphoreSlim cores = new(Environment.ProcessorCount);

    /// <summary>The plays that have begun. The test of the screens needs all, so each runs once for both.</summary>
    static readonly ConcurrentDictionary<string, Lazy<Task<(int Code, string Output, string Complaints)>>> runs = [];

    public static TheoryData<string> Plays => [.. files];

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task A_play_finds_what_it_expects_without_a_complaint(string play)
    {
        var run = await Run(play);
        Assert.True(run.Code == 0, $"exit code {run.Code}\n{run.Complaints}");
        Assert.Contains(PlayScript.Read(Path.Combine(ProgramRun.Plays, play)).Steps, step => step.Line.Verb is "expect" or "either" or "get-on");
    }

    /// <summary>Every new dialog or canvas needs a play that opens it.</summary>
    [Fact]
    public async Task Every_screen_is_opened_by_some_play()
    {
        var outputs = (await Task.WhenAll(files.Select(Run))).Select(run => run.Output);
        var shown = outputs.SelectMany(output => output.Split('\n')).Where(line => line.StartsWith(ScreenRecord.LINE)).Select(line => line[ScreenRecord.LINE.Length..]);
        using var room = new Showroom(Launch.HeadlessOptions(new([])));
        Assert.Empty(room.Screens.Select(screen => screen.Name).Where(IsWhole).Except(shown).Except(openedByTests));
    }

    /// <summary>Whether this is a whole dialog or canvas. Templates deeper in the folders are parts of one.</summary>
    static bool IsWhole(string screen) => screen.Split('/') is [_, var name] && (name.EndsWith("Dialog") || name.EndsWith("Canvas"));

    static Task<(int Code, string Output, string Complaints)> Run(string play) => runs.GetOrAdd(play, _ => new(() => Start(play))).Value;

    static async Task<(int Code, string Output, string Complaints)> Start(string play)
    {
        await cores.WaitAsync();
        try
        {
            var file = Path.Combine(ProgramRun.Plays, play);
            var risks = Risk.Of(PlayScript.Read(file)).Count;
            return await (risks > 0 ? ProgramRun.Whole("--soak-kills", file, "--times", $"{Math.Max(risks, FEWEST_KILLS)}") : ProgramRun.Whole("--play", file, ScreenRecord.OPTION));
        }
        finally
        {
            cores.Release();
        }
    }
}
