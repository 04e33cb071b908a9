namespace Quorin;

/// <summary>The link from a device to the machine on which it was built. There is none yet: it never connects, and says so.</summary>
public class EditorCommandClient : Module
{
    public const string CHANNEL = "EditorCommandServer";
    public const int DEFAULT_PORT = 54321;

    public bool IsConnected => false;

    public void Open(string serverIp, int port) => EngineConsole.Warning($"EditorCommandClient.Open(): There is no link to {serverIp}:{port} in this build.");

    public void Close() { }

    public override void OnUnregistering() => Close();
}
