using System.Net;
using Services;

namespace Workbench;

/// <summary>Runs the game server in a process of its own, on a free port that it keeps when it is restarted.</summary>
sealed class LoneServer : IDisposable
{
    const string READY = "Serving on ";

    readonly string folder;
    OwnProcess process = null!;
    IPEndPoint endpoint = new(IPAddress.Loopback, 0);

    public LoneServer(string folder)
    {
        this.folder = folder;
        Start();
    }

    /// <summary>The command line options that connect a game with this server.</summary>
    public string[] GameArguments => ["--config", $"ServerIp={endpoint}", "--config", $"ServerKeyFile={KeyFile.PathIn(folder)}"];

    public void KillAndRestart()
    {
        process.Dispose();
        Start();
    }

    public void Dispose() => process.Dispose();

    void Start()
    {
        var started = process = OwnProcess.Start(["--serve", "--data", folder, "--port", $"{endpoint.Port}"]);
        while (started.ReadLine() is { } line)
        {
            if (!line.StartsWith(READY, StringComparison.Ordinal)) continue;
            endpoint = IPEndPoint.Parse(line[READY.Length..]);
            started.IgnoreLines();
            return;
        }
        started.WaitForExit();
        throw new InvalidDataException("the lone server does not start: " + started.Complaints);
    }
}
