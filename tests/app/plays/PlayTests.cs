namespace Tessaly.Tests;

/// <summary>Every play of tests/plays, without a window; one with a risk also meets a few of its mishaps.</summary>
public class PlayTests
{
    const int FEWEST_KILLS = 2;

    static readonly string[] files =
    [
        .. Directory.GetFiles(ProgramRun.Plays, "*.txt", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(ProgramRun.Plays, file))
            .Where(file => !file.StartsWith("pieces/") && !file.StartsWith("long/"))
            // The long ones first, or the last of them would run alone.
            .OrderBy(file => !file.StartsWith("mishaps/")).ThenBy(file => file)
    ];

    /// <summary>The first two come when a server says so that ours never says. No flow shows the others; they stand ready.</summary>
    static readonly string[] openedByTests = ["UI/DisconnectDialog", "UI/SeasonShopEndDialog", "UI/HeartShortageDialog", "UI/NoticeDialog"];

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
        Assert.Contains(PlayScript.Read(Path.Combine(ProgramRun.Plays, play)).Steps, step => step.Line.Verb is "expect" or "either" or "get-on");
    }

    /// <summary>Whoever adds a dialog or a canvas lets a play open it.</summary>
    [Fact]
    public async Task Every_screen_is_opened_by_some_play()
    {
        var outputs = (await Task.WhenAll(runs.Value.Values)).Select(run => run.Output);
        var shown = outputs.SelectMany(output => output.Split('\n')).Where(line => line.StartsWith(ScreenRecord.LINE)).Select(line => line[ScreenRecord.LINE.Length..]);
        using var room = new Showroom(Launch.HeadlessOptions(new([])));
        Assert.Empty(room.Screens.Select(screen => screen.Name).Where(IsWhole).Except(shown).Except(openedByTests));
    }

    /// <summary>What lies deeper in the folders is a piece of a screen.</summary>
    static bool IsWhole(string screen) => screen.Split('/') is [_, var name] && (name.EndsWith("Dialog") || name.EndsWith("Canvas"));

    static async Task<(int Code, string Output, string Complaints)> Run(string play)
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
