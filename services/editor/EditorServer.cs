using System.Net;

namespace Services;

/// <summary>
/// The developer's end of the link to a running game: prints what the game reports, sends it typed lines, and stores its files.
/// It follows one game at a time, the one that has connected last.
/// </summary>
/// <param name="address">The address to listen on. It should be one of this machine alone, as the link has no login.</param>
/// <param name="print">Prints a line; called on the server's own thread.</param>
public sealed class EditorServer(IPAddress address, string folder, Action<string> print) : Cord
{
    const string LISTENER = "Editor", SET = "set ";
    const int REST_MS = 10;

    readonly ChannelGate gate = EditorCommandProtocol.CreateGate(MessageDirection.ToServer);
    readonly TaskCompletionSource<bool> opening = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Completes when the server listens, with false when the port could not be opened.</summary>
    public Task<bool> Opening => opening.Task;

    /// <summary>Sends a typed line to the game: "set VARIABLE VALUE", or a command with its arguments. Any thread may call it.</summary>
    public void Send(string line) => DispatchTo(this, line.StartsWith(SET, StringComparison.Ordinal)
        ? new Watcher.ExecuteCommandLine { Command = line[SET.Length..] }
        : new DevCommandManager.ExecuteCommandLineCall { CommandLine = line });

    protected override void OnInitialize()
    {
        SleepInterval = REST_MS;
        var listener = new TcpChannelListener();
        RegisterModule(listener, groupId: null, ModulePriority.Default);
        listener.Listen(LISTENER, EditorCommandProtocol.DEFAULT_PORT, useHeartBeat: true, address);
    }

    protected override void OnCleanup() => DropGame();

    void DropGame()
    {
        var channel = gate.Channel;
        gate.Deactivate();
        channel?.Close(gracefully: true);
    }

    /// <summary>Prints text of the game without control characters, which could steer the terminal.</summary>
    void Print(string line) => print(string.Concat(line.Where(letter => letter == '\n' || !char.IsControl(letter))));

    void PrintVariable(string serialized)
    {
        if (serialized.Split(DevVariable.SEPARATOR) is [var name, _, var value, ..]) Print($"variable {name} = {value}");
    }

    void WarnIfAlone()
    {
        if (!gate.IsActivated) Print("No game is connected.");
    }

    [Handler]
    void Handler(TcpChannelListener.Listening msg) => opening.SetResult(msg.Success);

    [Handler]
    void Handler(TcpChannelListener.Connected msg)
    {
        DropGame();
        gate.Activate(msg.Channel);
    }

    [Handler] void Handler(ChannelGate.Activated msg) => Print(msg.Success ? "A game has connected." : "A game of another version was refused.");
    [Handler] void Handler(ChannelGate.Deactivating msg) => Print("The game has gone.");
    [Handler] void Handler(Watcher.ExecuteCommandLine typed) => WarnIfAlone();
    [Handler] void Handler(DevCommandManager.ExecuteCommandLineCall typed) => WarnIfAlone();

    [Handler] void Handler(MessageLogOutput.Log msg) => Print($"{LogLevelUtil.ToPrefixString(msg.Level)} {msg.Message}\n{msg.StackTrace}".TrimEnd());
    [Handler] void Handler(Watcher.VariablesListed msg) => msg.VarList.ForEach(PrintVariable);
    [Handler] void Handler(Watcher.VariableEdited msg) => PrintVariable(msg.SerializedVariable);
    [Handler] void Handler(Watcher.Reporting msg) => msg.Variables.ForEach(variable => Print($"report {variable.FullName} = {variable.Value} in frame {msg.FrameNumber}"));
    [Handler] void Handler(DevCommandManager.CommandRemoved msg) => Print($"command {msg.CommandName} is gone");

    [Handler]
    void Handler(DevCommandManager.CommandAdded msg)
    {
        var parameters = msg.ArgumentNames.Zip(msg.ArgumentTypes, (name, type) => $" {name}:{type.Name}");
        Print($"command {msg.CommandName}{string.Concat(parameters)}  ({msg.Group}: {msg.FriendlyName})");
    }

    [Handler]
    void Handler(DevCommandManager.SaveFileCall call)
    {
        try
        {
            Print(FileShelf.Store(folder, call.Filename, call.Data) is { } file ? $"file {file}" : $"The file '{call.Filename}' was refused for its name.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Print($"The file '{call.Filename}' could not be stored: {problem.Message}");
        }
    }
}
