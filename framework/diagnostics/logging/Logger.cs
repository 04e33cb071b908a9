namespace Quorin;

/// <summary>Takes every log line of the program and hands it to the outputs, in the order in which they were added. Any thread.</summary>
public partial class Logger
{
    /// <summary>Recursive: an output may log.</summary>
    readonly Lock lockObj = new();

    /// <summary>One for each level of outputs that log while they write a line, so that the outer line stays whole.</summary>
    readonly List<LogEntry> entries = [];
    int depth;

    /// <summary>Replaced, never changed: an output may add or remove one while it is called.</summary>
    IOutput[] outputs = [];

    public interface IOutput
    {
        LogLevel OutputLevel { get; set; }
        ILogFormatter? Formatter { get; set; }

        /// <summary>On the thread that logs, one line at a time. The entry is only valid during the call.</summary>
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

    /// <summary>Its clean-up is the caller's.</summary>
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

    /// <summary>An output that fails (a full disk) gets no more lines; the others and whoever logs never notice.</summary>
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
