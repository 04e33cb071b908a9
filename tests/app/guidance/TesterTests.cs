/*
 * Runs the program with the tester's switches on a temporary data folder and checks exit code,
 * output and the reports it writes. Start launches it and returns what it printed, and Run builds
 * on Start for runs that must succeed and returns the report files. The balance test needs no run,
 * as it feeds report lines straight to BalanceSheet.
 */
namespace Tessaly.Tests;

/// <summary>Tests the automatic tester as started from a shell, and the balance that is calculated from its reports.</summary>
public sealed class TesterTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("Tessaly-").FullName;

    public TesterTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, ScouterRun.LIST_DIR));
        // The empty line must not count as a stage. The second stage has two numbers out of range:
        // its report is named 0#40#4, so -5 is raised to 0 and 9 is lowered to 4, while 40 stays.
        File.WriteAllText(Path.Combine(folder, ScouterRun.LIST_DIR, "two.txt"), "Main_001\n\nMain_002,tier3,-5,40,9,1+3,2#0#1\n");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task A_plain_run_writes_a_report_for_each_stage_with_a_row_for_each_play()
    {
        var reports = await Run("-stageList two.txt -loop 3");
        Assert.Equal(["Main_001_Tier0_[DA]0#0#0_[B]0_[P]0_", "Main_002_Tier3_[DA]0#40#4_[B]1+3_[P]2#0#1_"], reports.Select(file => Path.GetFileName(file).Split("2026")[0]));
        var lines = File.ReadAllLines(reports[0]);
        Assert.Equal("순번,달성도 100%,달성도 80%,달성도 60%,달성도 40%,달성도 20%,,5턴,10턴,X-10턴,X-5턴,X턴", lines[0]);
        // Three plays give three numbered rows, followed by a closing row whose first column is
        // empty.
        Assert.Equal(["1", "2", "3", ""], lines[1..].Select(line => line.Split(',')[0]));
        Assert.All(BalanceSheet.ReadReport(lines).Needed, moves => Assert.InRange(moves, 1, 30));
    }

    [Theory]
    [InlineData("-iterateWildcard 1 -iterateWildCardParameter Main_001 -useStageId 1 -loop 2", "^스테이지,에러실패,셔플실패,부스터자리부족 Main_001,0,0, $")]
    [InlineData("-iterateUseStageList 1 -iterateStageList two.txt -loop 1", "^\\S+ Main_001,0,0, Main_002,0,0, $")]
    [InlineData("-iterateFormatMode 1 -iteratePrefix Main_{0} -iterateNumberFormat 000 -iterateFrom 1 -iterateTo 2 -iterateOneByOne 1 -difficulty original -loop 2",
        "^스테이지,1,2 Main_001,\\d,\\d Main_002,\\d,\\d 총 시도,\\d,\\d $")]
    public async Task An_iterator_writes_one_report(string switches, string report) =>
        Assert.Matches(report, string.Join(' ', File.ReadAllLines(Assert.Single(await Run("-iteratorMode " + switches)))));

    [Theory]
    [InlineData("-stageList none.txt -loop 1", "Launch Scouter Failed stageList=none.txt / count=1")]
    [InlineData("-stageName Main_999 -loop 1", "Launch Scouter Iterator Failed stageName=Main_999")]
    [InlineData("-stageName Main_001 -loop 0", "Launch Scouter Failed stageName=Main_001 / count=0")]
    public async Task A_mistake_is_one_line_and_code_2(string switches, string line)
    {
        var run = await Start(switches);
        Assert.Equal(2, run.Code);
        // Both streams are joined before counting, so the mistake may be told on one of them but
        // not on both.
        Assert.EndsWith(line, Assert.Single((run.Output + run.Complaints).Split('\n', StringSplitOptions.RemoveEmptyEntries)));
    }

    [Fact]
    public void Plays_that_broke_down_are_losses_in_the_balance()
    {
        // Four rows need 12, 8, 20 and 13 moves, and play 3 has no row. With 12 moves the plays of
        // 12 and 8 are won, 2 of 5, which is 40%. In the order 8, 12, 13, 20, broken play, the
        // middle is 13.
        var report = BalanceSheet.ReadReport(["순번,달성도 100%,셔플실패", "1,12,1", "2,8,", "4,20,", "5,13,", ""]);
        var (easy, hard) = (new BalanceSheet.Design("Main", 11, "Easy", Moves: 12, IsHard: false), new BalanceSheet.Design("Main", 16, "Hard", Moves: 12, IsHard: true));
        Assert.Equal("| Main_011 | Easy | 12 | 5 | 40% | 13 |  | 1 | 20 |\n", BalanceSheet.LineOf(new(easy, report)));
        Assert.Equal("| Main_016 hard | Hard | 12 | 5 | 40% | 13 |  | 1 |  |\n", BalanceSheet.LineOf(new(hard, report)));
    }

    /// <summary>
    /// The switches are split at each space, so no value in them may contain one.
    /// </summary>
    Task<(int Code, string Output, string Complaints)> Start(string switches) => ProgramRun.Whole(["--data", folder, "-scouter", "-batchmode", .. switches.Split(' ')]);

    /// <returns>The paths of the reports.</returns>
    async Task<string[]> Run(string switches)
    {
        var run = await Start(switches);
        Assert.Equal((0, ""), (run.Code, run.Complaints));
        // The order in which a folder lists its files is not fixed, and the tests rely on the
        // first report being that of Main_001.
        return [.. Directory.GetFiles(Path.Combine(folder, ScouterRun.WRITE_DIR)).Order(StringComparer.Ordinal)];
    }
}
