namespace Quorin;

/// <summary>
/// Connects a developer's game to a terminal: sends log lines, commands and variables, and receives command lines. It tries to connect only
/// once. Nothing checks who is at the other end.
/// </summary>
public class EditorCommandClient : Module
{
    public const string CHANNEL = "EditorCommandServer";

    readonly TcpChannelConnector connector = new();
    readonly ChannelGate gate = EditorCommandProtocol.CreateGate(MessageDirection.ToClient);
    IChannel? channel;

    public bool IsConnected => gate.IsActivated;

    public void Open(string serverIp, int port) => connector.InitiateConnect(serverIp, port, CHANNEL, useHeartBeat: true);

    public void Close()
    {
        gate.Deactivate();
        channel?.Close(gracefully: true);
        channel = null;
        connector.Cancel();
    }

    public override void OnUnregistering() => Close();

    [Handler(CHANNEL)]
    void Handler_TcpChannelConnector_Connected(TcpChannelConnector.Connected msg)
    {
        if (msg.Success) gate.Activate(channel = msg.Channel!);
        else EngineConsole.Error("EditorCommandClient.Handler_TcpChannelConnector_Connected(): Failed to connect server: " + msg.ErrorMessage);
    }

    [Handler(CHANNEL)]
    void Handler_ChannelGate_Activated(ChannelGate.Activated msg)
    {
        if (!msg.Success)
        {
            EngineConsole.Error("EditorCommandClient.Handler_ChannelGate_Activated(): Failed to activate ChannelGate");
            return;
        }
        new DevCommandManager.RefreshCall().Dispatch();
        new Watcher.ListCall().Dispatch();
    }

    [Handler(CHANNEL)]
    void Handler_ChannelMaster_Closed(ChannelMaster.Unregistered msg)
    {
        channel = null;
        Close();
        EngineConsole.Info("EditorCommandClient: Server disconnected.");
    }
}
