namespace Quorin;

/// <summary>Takes every log line of the program and hands it to the outputs. Any thread.</summary>
public class Logger
{
    readonly Lock lockObj = new();
    readonly LogEntry entry = new();
    readonly List<IOutput> outputs = [];

    public interface IOutput
    {
        LogLevel OutputLevel { get; set; }
        void Log(LogEntry entry);
        void Cleanup();
    }

    public bool IsInitialized { get; private set; }

    public void Initialize() => IsInitialized = true;

    public void Cleanup()
    {
        if (!IsInitialized) return;
        lock (lockObj)
        {
            foreach (var output in outputs) output.Cleanup();
            outputs.Clear();
        }
        IsInitialized = false;
    }

    public void Log(LogSource source, LogKind kind, string? channel, string message, string? stacktrace)
    {
        lock (lockObj)
        {
            (entry.Source, entry.Kind, entry.Channel, entry.Message, entry.Stacktrace) = (source, kind, channel, message, stacktrace);
            foreach (var output in outputs) output.Log(entry);
        }
    }

    public T AddOutput<T>(T output) where T : IOutput
    {
        lock (lockObj) outputs.Add(output);
        return output;
    }

    public T? FindOutput<T>() where T : class, IOutput
    {
        lock (lockObj) return outputs.OfType<T>().FirstOrDefault();
    }

    public T FindOrAddOutput<T>() where T : class, IOutput, new() => FindOutput<T>() ?? AddOutput(new T());
}
