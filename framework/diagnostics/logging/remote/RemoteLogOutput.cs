using System.Collections;

namespace Quorin;

/// <summary>
/// An output that sends lines off the machine. Logging only queues them; a chore sends them in order and tries none twice.
/// An address holds a secret, so it never goes into a line.
/// </summary>
public abstract class RemoteLogOutput : Logger.IOutput
{
    Chore? processChore;

    public LogLevel OutputLevel { get; set; }
    public ILogFormatter? Formatter { get; set; } = new DefaultLogFormatter { PrintStacktraceOnException = true };

    /// <summary>Lines that have not been taken for sending yet.</summary>
    public int Waiting => Queue.Count;

    protected LogEntryQueue Queue { get; } = new();

    /// <summary>The address that the configuration holds under a key: https, or http to this machine. Otherwise a line says why there is none.</summary>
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

    /// <summary>Joins the logger and begins to send.</summary>
    protected void Start()
    {
        GameSystem.Logger.AddOutput(this);
        processChore = Chore.Execute(Process);
    }

    /// <summary>Takes one line or more from the queue, which is not empty, and waits until they are sent.</summary>
    protected abstract IEnumerator SendSome();

    protected string Print(LogEntry entry) => Formatter?.Print(entry) ?? entry.Message;

    IEnumerator Process()
    {
        // The game may still be starting.
        yield return null;
        while (true) yield return Queue.Count > 0 ? SendSome() : null;
    }
}
