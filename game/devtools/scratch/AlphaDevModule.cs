namespace Varnok;

/// <summary>A developer's module for trying things out. This one logs the connection to the server.</summary>
public class AlphaDevModule : Module
{
    [Injection] readonly ServerModule serverModule = null!;

    public class TerminateCall : MessageBase;

    public override void OnRegistered() => serverModule.UseModuleLog = true;

    [Handler] void Handler(TerminateCall call) => GameSystem.UnregisterModule(this);
    [Handler] void Handler(ServerModule.Opened msg) => LogSystem.Info($"Connection opened: {serverModule.ServerName} / {serverModule.UserId}");
}
