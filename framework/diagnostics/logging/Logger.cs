namespace Quorin;

/// <summary>Passes all log lines of the program to the outputs, in the order in which these were added. Any thread may use it.</summary>
public partial class Logger
{
    /// <summary>Lets only one thread log at a time. That thread can take it again, because an output may write to the log.</summary>
    readonly Lock lockObj = new();

    /// <summary>Reused entries. An output that logs while it handles a line needs another one, so that the first stays intact.</summary>
    readonly List<LogEntry> entries = [];
    int depth;

    /// <summary>The array is replaced, never changed, because an output may add or remove one while the array is in use.</summary>
    IOutput[] outputs = [];

    public interface IOutput
    {
        LogLevel OutputLevel { get; set; }
        ILogFormatter? Formatter { get; set; }

        /// <summary>Handles a line, on the thread that wrote it. The entry is reused afterwards.</summary>
        void Log(LogEntry entry);
        void Cleanup();
    }

    public bool IsInitialized { get; private set; }
    public LogLevel OutputLevel { get; set; }

    public void Initialize() => IsInitialized = true;

    public void Cleanup()
    {
        if (!IsInitialized) return;
        lock (lockObj)
        {
            var ending = outputs;
            outputs = [];
            foreach (var output in ending) Guard.Run(output, static output => output.Cleanup());
        }
        IsInitialized = false;
    }

    public void Log(LogSource source, LogKind kind, string? channel, string message, string? stacktrace)
    {
        var level = LogLevelUtil.ToLevel(kind);
        if (level < OutputLevel) return;
        lock (lockObj)
        {
            if (depth == entries.Count) entries.Add(new());
            var entry = entries[depth++];
            try
            {
                (entry.Kind, entry.Level, entry.Source, entry.Timestamp) = (kind, level, source, Time.LocalNow);
                (entry.Channel, entry.Message, entry.Stacktrace) = (channel ?? "", message, stacktrace);
                if (!CheckChannelAndLevel(entry)) return;
                foreach (var output in outputs) Write(output, entry);
            }
            finally
            {
                depth--;
            }
        }
    }

    public T AddOutput<T>(T output) where T : IOutput
    {
        lock (lockObj) outputs = [.. outputs, output];
        return output;
    }

    /// <summary>Removes an output. The caller has to clean it up.</summary>
    public bool RemoveOutput(IOutput output)
    {
        lock (lockObj)
        {
            var index = Array.IndexOf(outputs, output);
            if (index < 0) return false;
            outputs = [.. outputs[..index], .. outputs[(index + 1)..]];
            return true;
        }
    }

    public T? FindOutput<T>() where T : class, IOutput
    {
        lock (lockObj) return outputs.OfType<T>().FirstOrDefault();
    }

    public T FindOrAddOutput<T>() where T : class, IOutput, new() => FindOutput<T>() ?? AddOutput(new T());

    /// <summary>Passes a line to an output. If that throws, for example because the disk is full, the output gets no more lines.</summary>
    void Write(IOutput output, LogEntry entry)
    {
        try
        {
            output.Log(entry);
        }
        catch (Exception e)
        {
            RemoveOutput(output);
            EngineConsole.Print(LineKind.Error, $"{output.GetType().Name} failed and gets no more lines. {e}");
        }
    }
}
