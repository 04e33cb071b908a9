namespace Varnok.Protocol;

/// <summary>Runs a command of the server's console.</summary>
[ToServer]
public class ConsoleCommandReq : SuccessRequestBase
{
    public string? CommandLine;

    [Reply] public int Code;
    [Reply] public string? Output;
}
