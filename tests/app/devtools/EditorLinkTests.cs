/*
 * Tests both ends of the link between the game and a developer's terminal. The first test runs the
 * real editor server and a real game as separate programs and talks to the server through its
 * standard input and output. The others play the terminal's part with a bare socket, to see the
 * game survive a broken peer, and call the shelf for received files directly.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using static Tessaly.Tests.DevelopersGame;

namespace Tessaly.Tests;

public class EditorLinkTests
{
    static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    /// <summary>
    /// xUnit creates a new instance for each test case, so each case draws an address of its own.
    /// </summary>
    readonly string address = DrawAddress();

    [Fact]
    public async Task A_terminal_watches_and_steers_the_game()
    {
        using var display = await VirtualDisplay.Open();
        var inbox = Path.Combine(display.Folder, "inbox");
        File.WriteAllText(Path.Combine(display.Folder, "play.txt"), $"""
            config Variant=Dev
            config EnableEditorCommandClient=True
            config BuildHostIP={address}
            until TitleCanvas/TownButton
            linked
            expect heard two words
            until DebugMenuCanvas/FpsText
            expect heard bye
            """);
        var start = new ProcessStartInfo(ProgramRun.Program, ["--editor-server", inbox, "--address", address]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        using var editor = Process.Start(start)!;
        using var typing = editor.StandardInput;
        var printed = new List<string>();

        // The server must be listening before the game starts. The game's task is not awaited
        // until the last command has been typed, because the game's script waits for that command.
        await Sees("Waiting for");
        var game = display.Run("--play", "play.txt", "--size", "320x180", "--data", "saves");
        await Sees("command Say Words:String Number:Int32");
        Assert.Contains(printed, line => line.StartsWith("command TakeScreenshot"));
        Assert.Contains("variable UIOptions.ShowFps = False", printed);

        typing.WriteLine("Say \"two words\" 42\nset UIOptions.ShowFps True\nJuggle");
        await Sees("report DebugOptions.Int01 = 42");
        await Sees("No Such Command: Juggle");
        typing.WriteLine("TakeScreenshot");
        await Sees("file ");
        typing.WriteLine("Say bye 0");
        await game;
        await Sees("The game has gone.");

        Assert.Equal(File.ReadAllBytes(Path.Combine(display.Folder, "saves/Screenshots/Scr0000.png")), File.ReadAllBytes(Path.Combine(inbox, "Scr0000.png")));

        // Looks through the lines already printed before it reads more, so a part that came early
        // is not missed, but an old line can also satisfy a later call. If the program ends first,
        // the exception lists what it had printed.
        async Task Sees(string part)
        {
            while (!printed.Exists(line => line.Contains(part)))
                printed.Add(await editor.StandardOutput.ReadLineAsync().WaitAsync(patience) ?? throw new EndOfStreamException($"No '{part}' in\n{string.Join('\n', printed)}"));
        }
    }

    /// <summary>
    /// Null stands for a peer that closes its socket at once, and an empty array for one that stays
    /// connected but sends nothing more.
    /// </summary>
    [Theory]
    [InlineData("an unknown message", new byte[] { 4, 0, 0, 0, 99, 0, 0, 0 })]
    [InlineData("a list of two thousand million", new byte[] { 14, 0, 0, 0, 4, 0, 0, 0, 0, 0, 0, 0, 2, 0, 255, 255, 255, 127 })]
    [InlineData("a fifth type of argument", new byte[] { 22, 0, 0, 0, 8, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 0, 1, 0, 0, 0, 4, 0, 0, 0, 0 })]
    [InlineData("silence", new byte[0])]
    [InlineData("death", null)]
    public void A_bad_peer_ends_the_link_and_the_game_plays_on(string fault, byte[]? sent)
    {
        using var listener = new TcpListener(IPAddress.Parse(address), EditorCommandProtocol.DEFAULT_PORT);
        listener.Start();
        using var game = new RunningGame(config: ["Variant=Dev", "EnableEditorCommandClient=True", "BuildHostIP=" + address]);
        game.Await(listener.Pending, "the game must dial");
        using var peer = listener.AcceptTcpClient();
        var stream = peer.GetStream();
        // Tells the game that its version is accepted.
        stream.Write([11, 0, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 2, 0, 1]);
        game.Await(() => GameSystem.FindModule<EditorCommandClient>()!.IsConnected, "the link must open");

        ((TcpChannel)GameSystem.ChannelMaster.Find(EditorCommandClient.CHANNEL)!).HeartBeatThreshold = sent is [] ? 0.2f : float.MaxValue;
        // Closing with a timeout of 0 drops the connection without waiting for unsent data. The
        // heartbeat limit set above is short only for the silent peer, so in the other cases a
        // timeout cannot be what ends the link.
        if (sent == null) peer.Client.Close(timeout: 0);
        else stream.Write(sent);

        game.Await(() => HasLogged("Server disconnected."), fault);
        game.Problems.Take();
        // Logging in after the break shows that the game still works without the link.
        game.StartUp();
    }

    [Theory]
    [InlineData("Scr0000.png", "Scr0000-2.png")]
    [InlineData("../up.png", null)]
    [InlineData("a/b.png", null)]
    [InlineData(".bashrc", null)]
    [InlineData("", null)]
    public void Files_are_stored_under_plain_names_and_never_over_another(string name, string? second)
    {
        // Each name is stored twice with different bytes. An accepted name gives a numbered second
        // file while the first keeps its 1. For a refused name the result is null, which
        // GetFileName passes on as null.
        var folder = Directory.CreateTempSubdirectory("shelf");
        var first = Services.FileShelf.Store(folder.FullName, name, [1]);

        Assert.Equal(second, Path.GetFileName(Services.FileShelf.Store(folder.FullName, name, [2])));
        if (first != null) Assert.Equal([1], File.ReadAllBytes(first));
        folder.Delete(recursive: true);
    }
}
