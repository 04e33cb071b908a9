namespace Varnok.Protocol;

/// <summary>A live event as the server announces it.</summary>
public class EventInfoRowV2 : EventInfoRow
{
    public string? ArgsForClient;
}
