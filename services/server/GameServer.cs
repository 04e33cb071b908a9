using System.Net;
using TindralServerEngine;

namespace Services;

/// <summary>
/// The game server: a port on this machine, and a thread that serves it and is the only one to touch the accounts. All members may be
/// called from other threads.
/// </summary>
public sealed class GameServer : IDisposable
{
    readonly ServerSettings settings;
    readonly Listener listener;
    readonly Thread thread;
    readonly TaskCompletionSource<bool> opening = new(TaskCreationOptions.RunContinuationsAsynchronously);
    volatile LoginGate gate = LoginGate.Open;
    volatile bool isStopping;

    /// <summary>Starts the server and returns at once; early clients wait at the port. Throws when the port is taken.</summary>
    public GameServer(ServerSettings settings)
    {
        this.settings = settings;
        listener = new Listener(settings);
        thread = new Thread(Run) { IsBackground = true, Name = "Game server" };
        thread.Start();
    }

    public IPEndPoint Endpoint => listener.Endpoint;

    /// <summary>Completes when the accounts are open, with true when a damaged file was set aside, or with the exception.</summary>
    public Task<bool> Opening => opening.Task;

    /// <summary>Decides whether players may log in, and tells them why not.</summary>
    public LoginGate Gate { get => gate; set => gate = value; }

    /// <summary>Stops the server. When this returns, the current request is finished and the accounts are closed.</summary>
    public void Dispose()
    {
        isStopping = true;
        thread.Join();
    }

    void Run()
    {
        try
        {
            WaitForFile(AccountFile.PathIn(settings.Accounts.Folder));
            if (isStopping) return;
            using var accounts = new AccountService(settings.Accounts);
            var sessions = new Sessions(settings, accounts);
            opening.SetResult(accounts.WasDamaged);
            while (!isStopping)
            {
                listener.WaitForTraffic();
                accounts.Gate = gate;
                listener.Pass(sessions);
                sessions.Sweep();
            }
            sessions.KickAll(KickReason.ServerShuttingDown);
        }
        catch (Exception problem)
        {
            if (!opening.TrySetException(problem)) settings.Warn("The server has broken down: " + problem);
        }
        finally
        {
            listener.Dispose();
        }
    }

    /// <summary>Waits until no other program holds the accounts, as a backup may for minutes, or until the server is stopped.</summary>
    void WaitForFile(string path)
    {
        if (Database.IsFree(path)) return;
        settings.Warn($"{path} is in use by another program. The server waits for it.");
        while (!isStopping && !Database.IsFree(path)) Thread.Sleep(100);
    }
}
