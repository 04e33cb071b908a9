/*
 * Follows log lines from a logger to its outputs: which ones pass, how they are formatted, and
 * what happens when an output logs or fails in the middle of a delivery. Some tests read a logger
 * of their own through a recording output; others use the shared logger with its ring, file and
 * message outputs. Outputs are called in the order they were added, and an entry may be reused
 * after the call, so they must print or copy it at once.
 */
namespace Quorin.Tests;

public sealed class LoggerTests : RunningFramework
{
    readonly Logger logger = new();
    readonly Written written = new();

    public LoggerTests() => logger.AddOutput(written);

    /// <summary>
    /// OnLog runs before the entry is printed, so a test can log again or throw in the middle of a
    /// delivery.
    /// </summary>
    class Written : Logger.IOutput
    {
        public readonly List<string> Lines = [];
        public Action? OnLog;

        public LogLevel OutputLevel { get; set; }
        public ILogFormatter? Formatter { get; set; } = new DefaultLogFormatter { PrintLevel = true, PrintChannel = true, PrintStacktraceOnException = true };

        public void Log(LogEntry entry)
        {
            OnLog?.Invoke();
            Lines.Add(Formatter!.Print(entry));
        }

        public void Cleanup()
        {
            OnLog?.Invoke();
            Lines.Add("end");
        }
    }

    /// <summary>
    /// Text without arguments is not formatted, so {plain} keeps its braces. A channel can have a
    /// level of its own: Stage at Error drops its warning. Once channels are predefined, the
    /// unknown New is judged as Undefined and dropped, and setting a level for it throws.
    /// </summary>
    [Fact]
    public void Lines_pass_by_kind_and_channel()
    {
        logger.Info("{0} of {1}", 1, 2);
        logger.Info("{plain}");
        logger.OutputLevel = LogLevel.Warning;
        logger.Info("dropped");
        logger.SetChannelLevel("Stage", LogLevel.Error);
        logger.Warning("Stage", "dropped");
        logger.Important("Stage", "moved {0}", "up");
        logger.Raw("as it is");
        // This exception was never thrown, so it has no stack trace and its text ends after the
        // message.
        logger.Exception(new InvalidOperationException("why"));

        logger.UsePredefinedChannel = true;
        logger.SetChannelLevel(BuiltInLogChannel.Undefined, LogLevel.Error);
        logger.Warning("New", "dropped");
        Assert.Throws<ArgumentException>(() => logger.SetChannelLevel("New", LogLevel.Info));

        Assert.Equal(["[I][Default] 1 of 2", "[I][Default] {plain}", "[Im][Stage] moved up", "as it is", "[Exception][Default] InvalidOperationException: why\n"], written.Lines);
    }

    [Fact]
    public void An_exception_tells_where_it_came_from()
    {
        try
        {
            Fall();
        }
        catch (InvalidOperationException e)
        {
            logger.Exception(e);
        }
        Assert.Contains(nameof(Fall), Assert.Single(written.Lines));

        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void Fall() => throw new InvalidOperationException("why");
    }

    /// <summary>
    /// The first output gets "outer" and logs "inner" before printing it, so both outputs print
    /// "inner" first. If the nested call overwrote a shared entry, "outer" would be lost.
    /// </summary>
    [Fact]
    public void An_output_that_logs_leaves_the_line_whole_for_the_next()
    {
        var next = logger.AddOutput(new Written());
        written.OnLog = () =>
        {
            // Cleared first, or the nested warning would call it again without end.
            written.OnLog = null;
            logger.Warning("inner");
        };
        logger.Info("outer");
        Assert.Equal(["[W][Default] inner", "[I][Default] outer"], next.Lines);
        Assert.Equal(next.Lines, written.Lines);
    }

    /// <summary>
    /// The first output throws on "a" and is removed, so the search for a Written finds the second
    /// one.
    /// </summary>
    [Fact]
    public void An_output_that_fails_is_left_out_and_the_others_go_on()
    {
        var next = logger.AddOutput(new Written());
        written.OnLog = () => throw new IOException("disk full");
        logger.Info("a");
        logger.Info("b");
        Assert.Equal(2, next.Lines.Count);
        Assert.Same(next, logger.FindOutput<Written>());
    }

    [Fact]
    public void An_output_that_fails_at_the_end_keeps_no_other_from_ending()
    {
        var next = logger.AddOutput(new Written());
        written.OnLog = () => throw new IOException("disk full");
        logger.Initialize();
        logger.Cleanup();
        logger.Info("unheard");

        Assert.Equal(["end"], next.Lines);
    }

    /// <summary>
    /// The same entry object is changed and queued again, so the queue must store its content and
    /// not a reference.
    /// </summary>
    [Fact]
    public void Waiting_lines_are_copies_and_come_in_order()
    {
        var (queue, entry) = (new LogEntryQueue(), new LogEntry());
        foreach (var round in (string[])["ab", "cd"])
        {
            foreach (var letter in round)
            {
                entry.Message = letter.ToString();
                queue.Enqueue(entry);
            }
            Assert.Equal(round, queue.Dequeue().Message + queue.Dequeue().Message);
        }
    }

    [Fact]
    public void When_too_many_lines_wait_the_oldest_are_lost()
    {
        var (queue, entry) = (new LogEntryQueue(), new LogEntry());
        for (var number = 0; number < LogEntryQueue.MOST_ENTRIES + 2; number++)
        {
            entry.Message = $"{number}";
            queue.Enqueue(entry);
        }
        Assert.Equal((LogEntryQueue.MOST_ENTRIES, "2"), (queue.Count, queue.Dequeue().Message));
    }

    [Fact]
    public void The_ring_keeps_the_latest_lines_and_the_file_all()
    {
        var folder = Directory.CreateTempSubdirectory("log").FullName;
        var path = Path.Combine(folder, "Logs/Log.txt");
        var ring = StorageLogOutput.Register(3);
        // The second call returns the existing ring, which still has room for 3 lines, so D pushes
        // A out.
        Assert.Same(ring, StorageLogOutput.Register(50));
        var file = FileLogOutput.Register(path, immediate: true, addTimestampToFilename: false);
        file.Formatter!.PrintChannel = true;
        foreach (var line in "ABC") EngineConsole.Info(line.ToString());
        LogSystem.Warning("A long channel", "D");

        Assert.Equal("BCD", string.Concat(ring.Entries.EveryLines().Select(entry => entry.Message)));
        // The channel column is 12 characters wide: a missing name is padded and "A long channel"
        // is cut to "A long chann".
        Assert.Equal("[            ] A\n[            ] B\n[            ] C\n[A long chann] D\n", File.ReadAllText(path));
        GameSystem.Logger.RemoveOutput(file);
        file.Cleanup();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// A line logged by the handler is not dispatched again, which would never end. The line from
    /// another thread waits for GameSystem.Update.
    /// </summary>
    [Fact]
    public void A_handler_of_lines_may_log()
    {
        MessageLogOutput.Register();
        var heard = new List<string>();
        GameSystem.Dispatcher.RegisterHandler<MessageLogOutput.Log>(msg =>
        {
            heard.Add(msg.Message);
            LogSystem.Info("heard " + msg.Message);
        });
        LogSystem.Info("a");
        var other = new Thread(() => LogSystem.Info("b"));
        other.Start();
        other.Join();
        Assert.Equal(["a"], heard);
        GameSystem.Update();
        Assert.Equal(["a", "b"], heard);
    }
}
