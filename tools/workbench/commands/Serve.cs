/*
 * Runs a game server in this process until SIGINT or SIGTERM arrives. Run settles port and folder,
 * reads the tables, opens the server, prints how to connect and then blocks in WaitForSignal. The
 * folder is made first, because the accounts and the key file use it. Expected failures, such as a
 * port in use, give one line on the error stream and exit code 1.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Services;

namespace Workbench;

[Command("--serve [--port N] [--developers] [--store DIR]", "runs the game server alone, for a game with --config ServerIp=127.0.0.1:PORT; port 0 is any")]
static class Serve
{
    const string SERVER_NAME = "Alone";
    const ushort DEFAULT_PORT = 29992;

    public static int Run(Arguments arguments)
    {
        var port = DEFAULT_PORT;
        // Parsing as ushort refuses negative numbers and those above 65535. Without the option,
        // the default port stays.
        if (arguments.Value("--port") is { } text && !ushort.TryParse(text, out port))
            throw new UsageException($"--port wants a number up to {IPEndPoint.MaxPort}, not '{text}'");
        var folder = Path.GetFullPath(arguments.Folder("--data") ?? ServerLink.LoneFolder);
        try
        {
            PrivateFolder.Make(folder);
            var accounts = new AccountSettings(folder, SERVER_NAME, LoadTables(), () => TimeProvider.System.GetUtcNow().UtcDateTime, Console.WriteLine)
            {
                AllowsDevelopers = arguments.Has("--developers"),
                StoreFolder = arguments.Folder("--store"),
            };
            using var server = new GameServer(new(accounts, KeyFile.ReadOrDraw(KeyFile.PathIn(folder))) { Port = port });
            // Waits until the server is open, so that a failure is thrown here, inside the try,
            // and Endpoint is only printed afterwards.
            server.Opening.GetAwaiter().GetResult();
            Console.WriteLine($"Serving on {server.Endpoint}");
            Console.WriteLine($"Play with: ./run --config ServerIp={server.Endpoint} --config ServerKeyFile={KeyFile.PathIn(folder)}");
            WaitForSignal();
            return 0;
        }
        catch (Exception problem) when (problem is SocketException or IOException or UnauthorizedAccessException or NewerSchemaException)
        {
            Console.Error.WriteLine($"The server cannot start{(problem is SocketException ? $" on port {port}" : "")}: {problem.Message}");
            return 1;
        }
    }

    static ServerTables LoadTables()
    {
        // The engine is needed only for reading the tables. It is disposed on return, before the
        // server is made.
        using var host = new EngineHost(Launch.GameOptions(["--headless"]));
        GameDB.Reload();
        return ServerTables.FromGameDB(Console.Error.WriteLine);
    }

    static void WaitForSignal()
    {
        // Declared first and so disposed last, after both registrations that call Stop.
        using var stop = new ManualResetEventSlim();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        stop.Wait();

        void Stop(PosixSignalContext signal)
        {
            // Keeps the signal from ending the process at once, so that Run can return and dispose
            // the server.
            signal.Cancel = true;
            stop.Set();
        }
    }
}
