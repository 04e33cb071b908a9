using System.Collections;

namespace Quorin;

/// <summary>
/// Base of outputs that send lines to another machine. Logging only queues a line; a chore sends the lines in order, each only once. The
/// address contains a secret, so never write it to the log.
/// </summary>
public abstract class RemoteLogOutput : Logger.IOutput
{
    Chore? processChore;

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new DefaultLogFormatter { PrintStacktraceOnException = true };

    /// <summary>How many lines are waiting to be sent.</summary>
    public int Waiting => Queue.Count;

    protected LogEntryQueue Queue { get; } = new();

    /// <summary>
    /// The address that the configuration has for a key. It must begin with https, or with http if it is this machine; otherwise a warning
    /// is logged and the result is null.
    /// </summary>
    public static string? AddressOf(string key)
    {
        var address = GameSystem.Config[key];
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri is { Scheme: "https" } or { Scheme: "http", IsLoopback: true }) return address;
        LogSystem.Warning($"No log is sent: \"{key}\" is {(address.IsNullOrEmpty() ? "not set" : "neither https nor an address of this machine")}.");
        return null;
    }

    public virtual void Log(LogEntry entry) => Queue.Enqueue(entry);

    public void Cleanup()
    {
        processChore.SafeCancel();
        Queue.Clear();
    }

    /// <summary>Adds this output to the logger and starts to send lines.</summary>
    protected void Start()
    {
        GameSystem.Logger.AddOutput(this);
        processChore = Chore.Execute(Process);
    }

    /// <summary>Takes one or more lines from the queue, which is not empty, and waits until they are sent.</summary>
    protected abstract IEnumerator SendSome();

    protected string Print(LogEntry entry) => Formatter?.Print(entry) ?? entry.Message;

    IEnumerator Process()
    {
        // Wait a frame, because the game may still be starting.
        yield return null;
        while (true) yield return Queue.Count > 0 ? SendSome() : null;
    }
}
