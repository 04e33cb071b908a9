/*
 * Sends the game's log to a local Receiver, as chat messages or as rows of a sheet, and checks
 * order, batching, refused addresses and a dead target. Sending happens in the background, so the
 * tests log first and then use Await until the last line has arrived before they judge the
 * requests.
 */
using System.Text.RegularExpressions;
using static Tessaly.Tests.DevelopersGame;

namespace Tessaly.Tests;

public sealed class RemoteLogTests : IDisposable
{
    readonly Receiver receiver = new();

    public void Dispose() => receiver.Dispose();

    [Fact]
    public void The_chat_gets_the_stored_lines_and_then_the_new_ones_of_every_thread_once_and_in_order()
    {
        using var game = Start("SlackHookUrl=" + receiver.Address);
        LogSystem.Info("line 0");
        Run("EnableSlackRemoteLog");
        // The repeated command must not attach a second output, which would send lines twice and
        // spoil the "012" below.
        Run("EnableSlackRemoteLog");
        var other = new Thread(() => LogSystem.Info("line 1"));
        other.Start();
        other.Join();
        LogSystem.Info("");
        game.Problems.Allow("Text is empty");
        LogSystem.Info("line 2");

        game.Await(() => receiver.Has("line 2"), "the last line");

        // Requests without a numbered line add an empty string, so other log lines do no harm,
        // while a lost, doubled or swapped line changes the result.
        Assert.Equal("012", string.Concat(receiver.Requests.Select(request => Regex.Match(request, @"line (\d)").Groups[1].Value)));
        Assert.False(receiver.Has("Text is empty"));
        Assert.All(receiver.Requests, request => Assert.Contains("\"channel\": \"#_varnok_remotelog\"", request));
    }

    [Fact]
    public void The_sheet_gets_ten_lines_a_request_or_fewer_long_ones()
    {
        using var game = Start("EnableSheetLog=True", "SheetLogUrl=" + receiver.Address);
        game.Frames(120);
        LogSystem.Info("started");
        game.Await(() => receiver.Has("started"), "the lines of the start");
        // Without the lines of the start, the first request counted below begins with a&0.
        receiver.Requests.Clear();

        for (var i = 0; i < 14; i++) LogSystem.Info(i == 11 ? new string('x', 1100) : $"a&{i}");
        game.Await(() => receiver.Has("a&13"), "the last line");

        Assert.Equal([10, 2, 2], receiver.Requests.Take(3).Select(request => Regex.Count(request, @"&l\d=Info")).Select((count, i) => i == 2 ? Math.Min(count, 2) : count));
        Assert.StartsWith($"/secret?id={Device.UniqueId}&l0=Info&m0=a&0&l1", receiver.Requests.First());
    }

    [Theory]
    [InlineData("", "not set")]
    [InlineData("http://example.invalid/secret", "neither https")]
    public void Without_a_safe_address_nothing_is_attached(string address, string reason)
    {
        using var game = Start("EnableSlackLog=True", "SlackHookUrl=" + address, "EnableSheetLog=True", "SheetLogUrl=" + address);

        Assert.DoesNotContain("secret", game.Problems.ToString());
        // Both logs get the same bad address, and each must report it once.
        Assert.Equal(2, game.Problems.Expect(reason));
        Assert.Null(GameSystem.Logger.FindOutput<RemoteLogOutput>());
    }

    [Fact]
    public void A_dead_address_costs_a_bounded_queue_that_runs_dry()
    {
        // The receiver is closed before the game starts, so its address is well formed but nobody
        // answers there.
        receiver.Dispose();
        using var game = Start("EnableSlackLog=True", "SlackHookUrl=" + receiver.Address);
        var output = GameSystem.Logger.FindOutput<SlackLogOutput>()!;

        for (var i = 0; i < 3000; i++) LogSystem.Info("more");
        Assert.Equal(LogEntryQueue.MOST_ENTRIES, output.Waiting);

        // The number waiting can only fall this far if lines that failed to go out are dropped and
        // not queued again.
        game.Await(() => output.Waiting < LogEntryQueue.MOST_ENTRIES - 50, "failed lines must not come back");
        Assert.False(HasLogged("secret"));
    }
}
