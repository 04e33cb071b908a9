using System.Net;
using TindralServerEngine;

namespace Services;

/// <summary>
/// The game server: a port on this machine, and one thread that serves it and alone touches the accounts. Its members may be called from
/// any other thread.
/// </summary>
public sealed class GameServer : IDisposable
{
    readonly ServerSettings settings;
    readonly Listener listener;
    readonly Thread thread;
    readonly TaskCompletionSource<bool> opening = new(TaskCreationOptions.RunContinuationsAsynchronously);
    volatile LoginGate gate = LoginGate.Open;
    volatile bool isStopping;

    /// <summary>Returns at once; a client that comes early waits at the port. Throws a socket's exception when that is taken.</summary>
    public GameServer(ServerSettings settings)
    {
        this.settings = settings;
        listener = new Listener(settings);
        thread = new Thread(Run) { IsBackground = true, Name = "Game server" };
        thread.Start();
    }

    public IPEndPoint Endpoint => listener.Endpoint;

    /// <summary>Ends when the accounts are open: true if a damaged file was set aside, and with the exception if they cannot be opened.</summary>
    public Task<bool> Opening => opening.Task;

    /// <summary>Lets players in, or tells them why not.</summary>
    public LoginGate Gate { get => gate; set => gate = value; }

    /// <summary>The request in hand is finished and the accounts are closed when this returns.</summary>
    public void Dispose()
    {
        isStopping = true;
        thread.Join();
    }

    void Run()
    {
        try
        {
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
}
