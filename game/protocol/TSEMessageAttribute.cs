namespace Varnok.Protocol;

/// <summary>Tells readers of the code which way a message travels. The game itself only uses the protocol's table.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class TSEMessageAttribute(MessageDirection direction = MessageDirection.Both) : Attribute
{
    public readonly MessageDirection Direction = direction;
    public int HashMod;
}

public sealed class ToServer() : TSEMessageAttribute(MessageDirection.ToServer);
public sealed class ToClient() : TSEMessageAttribute(MessageDirection.ToClient);
public sealed class BiDir() : TSEMessageAttribute(MessageDirection.Both);
