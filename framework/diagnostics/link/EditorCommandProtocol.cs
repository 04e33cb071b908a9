namespace Quorin;

/// <summary>The messages between a developer's game and the terminal that watches it.</summary>
public class EditorCommandProtocol : MessageProtocol
{
    public const int DEFAULT_PORT = 54321;

    public EditorCommandProtocol()
    {
        Add<MessageLogOutput.Log>(MessageDirection.Both);
        Add<Watcher.VariablesListed>(MessageDirection.Both);
        Add<Watcher.VariableEdited>(MessageDirection.Both);
        Add<Watcher.ExecuteCommandLine>(MessageDirection.Both);
        Add<Watcher.Reporting>(MessageDirection.Both);
        Add<DevCommandManager.CommandAdded>(MessageDirection.Both);
        Add<DevCommandManager.CommandRemoved>(MessageDirection.Both);
        Add<DevCommandManager.ExecuteCommandLineCall>(MessageDirection.Both);
        Add<DevCommandManager.SaveFileCall>(MessageDirection.Both);
        Finish();
    }

    /// <summary>Creates the gate for one end. The game's end sends to the client, and starts the version check.</summary>
    public static ChannelGate CreateGate(MessageDirection direction)
    {
        GameSystem.MessageSerializer.Parse(typeof(EditorCommandRoutine));
        var gate = new ChannelGate { ClosesOnBadPacket = true };
        gate.Initialize(new EditorCommandProtocol(), direction);
        return gate;
    }
}
