/*
 * Starts the program as a separate process through ProgramRun and judges it by its exit code, its
 * output and its complaints. Except for the ready-made engine.txt, the steps go into a temporary
 * script that belongs to one test instance. Tests that send a signal keep the program busy with a
 * very long wait, and read the line 'running' first to know that the play has begun.
 */
using System.Diagnostics;

namespace Tessaly.Tests;

/// <summary>Tests how the program handles scripts and signals, with the demo scene of the interface.</summary>
public sealed class ProgramTests : IDisposable
{
    readonly string script = Path.GetTempFileName();

    public void Dispose() => File.Delete(script);

    [Theory]
    [InlineData("1280x720")]
    [InlineData("960x720")]
    [InlineData("2400x1080")]
    public async Task A_script_does_the_same_in_any_window(string size)
    {
        var run = await ProgramRun.Whole("--play", Path.Combine(ProgramRun.Plays, "engine.txt"), "--size", size);
        // Lines that begin with 'shot' are dropped first; the others have to match in order and
        // number at each size.
        Assert.Equal(
            ["Toggle: off", "M: off", "S: on", "Slider: 0.5", "OkButton: clicked", "the list has moved", "InputField: \"Ziriz\"", "InputField: \"Ziriz\"",
                "Dropdown: Deutsch", "Widgets: OnQuit", "Widgets: OnDestroy"],
            run.Output.Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => !line.StartsWith("shot")));
    }

    [Theory]
    [InlineData("click Widgets/Nowhere", 1, ":2: click Widgets/Nowhere: there is no active node")]
    [InlineData("click Widgets/LockedButton", 1, ":2: click Widgets/LockedButton: it cannot be clicked: it does not answer")]
    [InlineData("click Dropdown\nwait 0.1\nclick LaterButton", 1, ":4: click LaterButton: it cannot be clicked: UIRoot/Widgets/Panel/Language/Dropdown/List")]
    [InlineData("expect Widgets/OkButton Stop", 1, ":2: expect Widgets/OkButton Stop: it is 'Start'")]
    [InlineData("expect characters 3", 1, ":2: expect characters 3: it is '0'")]
    [InlineData("gone Widgets/OkButton", 1, ":2: gone Widgets/OkButton: it is still there")]
    [InlineData("whenever Widgets/OkButton click Widgets/OkButton\nwait 1", 1, ":2: click Widgets/OkButton: ")]
    [InlineData("restart\nrestart\nuntil Nowhere", 1, ":4: until Nowhere: there is no active node")]
    [InlineData("either characters=1 or characters=2", 1, ":2: either characters=1 or characters=2: it is characters=0")]
    [InlineData("ends", 1, ":2: ends: the program goes on")]
    [InlineData("\n# a comment\ndance", 2, ":4: no step is called 'dance'")]
    public async Task A_step_that_fails_is_named_with_its_line(string steps, int code, string complaint)
    {
        File.WriteAllText(script, "scene Demo\n" + steps);
        var run = await ProgramRun.Whole("--play", script);
        Assert.Contains(script + complaint, run.Complaints);
        Assert.Equal(code, run.Code);
    }

    [Theory]
    [InlineData("kill"), InlineData("signal")]
    public async Task A_mishap_leaves_out_the_rest_of_its_risk_and_the_play_goes_on(string mishap)
    {
        // The lives are refilled only if the play gets to the second day, which the mishap has to leave out.
        File.WriteAllText(script, $"account lives=2\nrisk {mishap}\nwait 3\nlater 24\nrestart\nwait 5\neither lives=2 or lives=5");
        var run = await ProgramRun.Whole("--soak-kills", script, "--times", "1");
        Assert.Equal((0, "    1 x outcome of line 7: lives=2\n"), (run.Code, run.Output));
    }

    [Fact]
    public async Task The_wheel_scrolls_and_a_double_click_clicks_twice()
    {
        // The 'until' makes sure that Row1 was there before the wheel turned, so 'gone' cannot
        // succeed on a list that never showed it.
        File.WriteAllText(script, "scene Demo\nuntil Widgets/Row1\nwheel -10 900 200\ngone Widgets/Row1\ndoubleclick Widgets/OkButton");
        var run = await ProgramRun.Whole("--play", script);
        Assert.Equal((0, ""), (run.Code, run.Complaints));
        Assert.Contains("OkButton: clicked\nOkButton: clicked\n", run.Output);
    }

    [Theory]
    [InlineData("TERM"), InlineData("HUP")]
    public async Task A_signal_ends_the_program_in_order_and_a_play_that_it_cuts_short_is_no_success(string signal)
    {
        File.WriteAllText(script, "scene Demo\nlog running\nwait 1000000");
        using var game = ProgramRun.Start("--play", script);
        // Waits until the play has reached its second line, as an earlier signal would test the
        // start instead. This also takes 'running' out of the stream, so the output that End
        // returns begins after it.
        Assert.Equal("running", await game.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken));
        // Process.Kill would send SIGKILL, which a program cannot handle, so the shell sends the
        // signal by name.
        Process.Start("/bin/sh", ["-c", $"kill -{signal} {game.Id}"]).Dispose();

        var run = await ProgramRun.End(game);
        Assert.Equal((1, "Widgets: OnQuit\nWidgets: OnDestroy\n"), (run.Code, run.Output));
        Assert.Contains("the program ended in line 3", run.Complaints);
    }

    [Fact]
    public async Task A_program_that_was_started_by_nohup_outlives_its_terminal()
    {
        File.WriteAllText(script, "scene Demo\nlog running\nwait 1000000");
        // What nohup does.
        var start = new ProcessStartInfo("/bin/sh", ["-c", $"trap '' HUP; exec '{ProgramRun.Program}' --headless --play '{script}'"])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        };
        using var game = Process.Start(start)!;
        Assert.Equal("running", await game.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken));
        Process.Start("/bin/sh", ["-c", $"kill -HUP {game.Id}"]).Dispose();
        // False means that the two seconds passed without an exit. The program would then go on
        // with its long wait, and disposing of the Process object doesn't end it, hence the Kill.
        Assert.False(game.WaitForExit(TimeSpan.FromSeconds(2)));
        game.Kill();
    }
}
