/*
 * Opens an EditorServer on an address of this machine and sends it each line typed in the
 * terminal, until the input ends. GameSystem is initialized before the server is made, and the
 * finally block cleans it up even when the server does not open.
 */
using System.Net;
using Services;

namespace Workbench;

[Command("--editor-server DIR [--address 127.0.0.1]", "watches and steers a developer's game from this terminal; its screenshots land in DIR")]
static class ServeEditor
{
    public static int Run(Arguments arguments)
    {
        if (!IPAddress.TryParse(arguments.Value("--address") ?? "127.0.0.1", out var address) || !IPAddress.IsLoopback(address))
            throw new UsageException("--address wants one of this machine alone, such as 127.0.0.2: the link has no login");

        var folder = arguments.MakeFolder("--editor-server");
        GameSystem.Initialize();
        try
        {
            var server = new EditorServer(address, folder, Console.WriteLine);
            server.Run("Editor");
            // Waits for the result of opening before it prints any instructions.
            if (!server.Opening.GetAwaiter().GetResult()) return EntryPoint.WRONG_USAGE;
            Console.WriteLine($"Waiting for: ./run --config Variant=Dev --config EnableEditorCommandClient=True --config BuildHostIP={address}");
            Console.WriteLine("Type COMMAND ARGUMENTS, or set VARIABLE VALUE. Ctrl+D ends.");
            while (Console.ReadLine() is { } line) server.Send(line);
            return 0;
        }
        finally
        {
            GameSystem.Cleanup();
        }
    }
}
